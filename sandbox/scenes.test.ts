/*
 * Runs scenes through a real sandbox over HTTP and reads the result from the appliances' points.
 * The tests share one server but get a new world each, so homes and appliances have to be looked
 * up again after every reset. Time moves only as far as a test needs: it sets the clock, lets the
 * appliances' clock catch up, and then compares switches. Manual scenes are started by a request,
 * automatic ones by time, weather or a report.
 */
import assert from 'node:assert/strict'
import { after, beforeEach, test } from 'node:test'
import { appliances } from './appliances/appliances.ts'
import { models } from './appliances/models.ts'
import { homes } from './homes.ts'
import { startSandbox } from './server.ts'
import { requestsBelow } from './testRequests.ts'

const sandbox = await startSandbox()
after(() => sandbox.close())

const MOTHER = '1001'
const FATHER = '1002'
const all = () => appliances(sandbox.world)
const mothers = (model: object) =>
  [...all().all.values()].find((appliance) => appliance.model === model && appliance.owner === MOTHER)!
/**
 * Pauses between steps and the check of automatic scenes both wait on the appliances' clock, so it
 * has to catch up after the world's time has moved.
 */
const setClock = (time: string) => {
  sandbox.world.setClock(Date.parse(time))
  all().clock.catchUp()
}

let home = ''
beforeEach(() => {
  sandbox.reset()
  home = `app/smartHome/homes/${homes(sandbox.world).of(MOTHER)[0].id}`
})

const askAs = requestsBelow(sandbox)
const ask = (uid: string, line: string, data?: object) => {
  const [method, path] = line.split(' ')
  return askAs(uid, method, path, data)
}

/**
 * `attrs` travels as JSON text, which is parsed again when the step runs. `delay` is in
 * milliseconds, and `sort` rather than the place in the list decides the order.
 */
const step = (
  { sno, productKey }: { sno: string; productKey: string },
  attrs: object,
  delay = 0,
  sort = 0,
) => ({
  type: 'control',
  delay,
  sort,
  controlDevice: {
    controlType: 'device',
    groupOrSno: sno,
    cmds: [{ attrs: JSON.stringify(attrs), productKey }],
  },
})

test('everybody in a home can run its scenes, step by step with the pauses; only the owner changes them', async () => {
  const [maker, warmer] = [mothers(models.makerN75), mothers(models.warmerW60)]
  all().set(warmer, { switch: false })
  all().set(maker, { switch: false })
  // The warmer stands first but sorts last: the maker switches on at once, the warmer after a
  // pause of 60 seconds.
  const body = {
    name: 'Warm',
    actions: [step(warmer, { switch: true }, 60_000, 1), step(maker, { switch: true })],
  }
  assert.equal((await ask(FATHER, `POST ${home}/manual_scenes`, body)).code, 403)
  const { data } = await ask(MOTHER, `POST ${home}/manual_scenes`, body)
  const path = `${home}/manual_scenes/${data.id}`
  setClock('2027-01-04T08:00:00Z')
  await ask(FATHER, `POST ${path}/execute`)
  const seen = () => [maker.points.switch, warmer.points.switch]
  assert.deepEqual(seen(), [true, false])
  // The pause ended at 08:01, so the second step has run by now.
  setClock('2027-01-04T08:02:00Z')
  assert.deepEqual(seen(), [true, true])

  const saved = (await ask(MOTHER, `GET ${path}`)).data
  const ids = (scene: any) =>
    scene.actions.map(({ id, controlDevice }: any) => [id, controlDevice.id, controlDevice.cmds[0].id])
  // Two actions with three ids each, the action's, the device control's and the command's, make
  // six that must all differ.
  assert.equal(new Set(ids(saved).flat()).size, 6)
  await ask(MOTHER, `PUT ${path}`, { ...saved, actions: [saved.actions[1]] })
  const changed = (await ask(MOTHER, `GET ${path}`)).data
  assert.deepEqual(ids(changed), [ids(saved)[1]])
  assert.equal((await ask(FATHER, `DELETE ${path}`)).code, 403)
  assert.equal((await ask(MOTHER, `DELETE ${path}`)).code, 200)
  assert.notEqual((await ask(MOTHER, `GET ${path}`)).code, 200)
})

test('a scene that starts at seven on working days heats the water to 45 ℃', async () => {
  // 22:59 UTC on Sunday is 06:59 on Monday in zone 8, one minute before the scene is due.
  setClock('2027-01-03T22:59:00Z')
  const maker = mothers(models.makerN75)
  all().set(maker, { switch: false })
  const conditionTiming = [{ time: '07:00', zone: 8, repeat: ['mon', 'tue', 'wed', 'thu', 'fri'] }]
  const actions = [step(maker, { switch: true, temp_set: 45 })]
  await ask(MOTHER, `POST ${home}/auto_scenes`, { name: 'Morning', actions, conditionTiming })
  setClock('2027-01-03T23:00:01Z')
  assert.equal(maker.points.switch, true)
  setClock('2027-01-03T23:30:00Z')
  assert.equal(maker.points.temp_current, 45)
})

const timing = { time: '07:00', zone: 8 }
const frost = { left: 'tmp', opt: '<=', right: 0, latitude: 31, longitude: 121, zone: 8 }
/** Events that can stand in `moments` besides a time. */
const events: Record<string, () => unknown> = {
  frost: () => fetch(`${sandbox.address}/sandbox/weather/frost`, { method: 'POST' }),
  hot: () => all().set(mothers(models.makerN75), { temp_set: 90 }),
  fault: () => all().setFault(mothers(models.makerN75), true),
}
/**
 * The outer list of `attrs` holds alternatives, of which one is enough; within an inner list all
 * comparisons must hold.
 */
const report = (left: string, opt: string, right: string, type = 'normal') => ({
  sno: mothers(models.makerN75).sno,
  type,
  attrs: [[{ left, opt, right }]],
})

// Each of these begins on Monday 4 January at 6:59 in Shanghai.
for (const { name, scene, moments, starts } of [
  {
    name: 'a working day at seven',
    // In zone 8 the moments are Monday at seven, Tuesday at six, Tuesday at seven and Wednesday at
    // seven; the last isn't among the days.
    scene: () => ({ conditionTiming: [{ ...timing, repeat: ['mon', 'tue'] }] }),
    moments: ['01-03T23:00', '01-04T22:00', '01-04T23:00', '01-05T23:00'],
    starts: [true, false, true, false],
  },
  {
    name: 'once, on a day or at the next seven',
    // The timer for 07:30 has neither date nor days, so it runs on Monday and is then used up;
    // Tuesday's 07:30 starts nothing. The dated one waits for Tuesday at seven, which is 23:00 UTC
    // on the 4th.
    scene: () => ({
      conditionTiming: [
        { ...timing, date: '2027-01-05' },
        { ...timing, time: '07:30', repeat: [] },
      ],
    }),
    moments: ['01-03T23:00', '01-03T23:30', '01-04T23:00', '01-04T23:30', '01-05T23:30'],
    starts: [false, true, true, false, false],
  },
  {
    name: 'frost or sunset',
    // Frost starts the scene only when it sets in, so nothing happens at 23:00 while it lasts.
    // Sunset counts as 18:00 in zone 8, which is 10:00 UTC.
    scene: () => ({ conditionWeather: [frost, { ...frost, left: 'ss', opt: '==', right: '' }] }),
    moments: ['frost', '01-03T23:00', '01-04T10:00'],
    starts: [true, false, true],
  },
  {
    name: 'frost at seven',
    // With `also`, one condition starts the scene only if the others are met at that moment. Seven
    // o'clock comes without frost on Monday, and frost comes when seven is more than a minute
    // past; on Tuesday both hold.
    scene: () => ({
      also: true,
      conditionWeather: [frost],
      conditionTiming: [{ ...timing, repeat: ['mon', 'tue'] }],
    }),
    moments: ['01-03T23:00', '01-03T23:05', 'frost', '01-04T23:00'],
    starts: [false, false, false, true],
  },
  {
    name: 'a report and a fault',
    // `report` reads a serial number from the current world, so the scene is built inside the
    // test, after the reset. The second `hot` changes nothing, as the condition was met already.
    scene: () => ({
      conditionDeviceReport: [report('temp_set', '>=', '90'), report('fault', '==', 'true', 'alert')],
    }),
    moments: ['hot', 'hot', 'fault'],
    starts: [true, false, true],
  },
]) {
  test(`an automatic scene starts by itself: ${name}`, async () => {
    setClock('2027-01-03T22:59:00Z')
    const warmer = mothers(models.warmerW60)
    const body = { name, actions: [step(warmer, { switch: true })], ...scene() }
    assert.equal((await ask(MOTHER, `POST ${home}/auto_scenes`, body)).code, 200)
    const seen = []
    for (const event of moments) {
      // Switched off before every moment, so that a warmer that is on proves a start at this very
      // moment.
      all().set(warmer, { switch: false })
      if (event in events) await events[event]()
      else setClock(`2027-${event}:30Z`)
      // Conditions on the weather are checked once a second, so two seconds let a change be
      // noticed. They also outlast the second in which a scene can't start again.
      sandbox.world.setClock(sandbox.world.now() + 2000)
      all().clock.catchUp()
      seen.push(warmer.points.switch)
    }
    assert.deepEqual(seen, starts)
  })
}
