/*
 * Tests how the simulated appliances work through time, lose their network and react to the
 * buttons of the sandbox's page. The first two tests build a world without a server and must
 * dispose of it at the end; the third starts a server and presses buttons through HTTP. Nothing
 * waits for real time: the clock is set ahead and the appliances catch up at once, so their points
 * can be checked on the next line.
 */
import assert from 'node:assert/strict'
import { test } from 'node:test'
import { extras } from '../families/extras.ts'
import { xiaoman } from '../families/xiaoman.ts'
import { startSandbox } from '../server.ts'
import { World } from '../world.ts'
import type { Appliance, Model } from './appliance.ts'
import { appliances } from './appliances.ts'
import { models } from './models.ts'

const MINUTE = 60_000

function household() {
  const world = new World()
  const all = appliances(world)
  return {
    world,
    all,
    one: (model: Model) => [...all.all.values()].find((appliance) => appliance.model === model)!,
    // Setting the clock alone isn't enough: catchUp makes the appliances do the work of the
    // skipped time before anything is asserted.
    later(time: number) {
      world.setClock(world.now() + time)
      all.clock.catchUp()
    },
  }
}

test('after the clock was set ahead, appliances have done the work of that time', () => {
  const { world, all, one, later } = household()
  const [pump, maker, steriliser] = [one(models.pumpR86), one(models.makerN75), one(models.steriliserH86)]

  // The session lasts 60 + 600 = 660 seconds. It runs for 300 before the pause, and the ten paused
  // minutes don't count. After it is resumed 360 are left, so of the next ten minutes it needs six
  // and has been over for four.
  all.command(pump, { power_status: true, start_status: true, cuiru_time: 60, xiru_time: 600 })
  later(5 * MINUTE)
  all.command(pump, { start_status: false })
  later(10 * MINUTE)
  assert.deepEqual(
    [pump.points.work_status, pump.points.work_sum_time],
    [2, 300],
    'a pause keeps the session',
  )
  all.press(pump, 'start')
  later(10 * MINUTE)
  const [pumping] = all.finishedTasks
  // Checking `kind` inside assert also narrows the type, which makes the fields of a pumping task
  // readable.
  assert(
    pumping.kind === 'pumping' &&
      pumping.seconds === 660 &&
      pumping.left > 10 &&
      pumping.right > pumping.left,
  )
  // The session ended six minutes after it was resumed, not when the clock was set.
  assert.equal(Math.round((world.now() - pumping.endedAt) / MINUTE), 4)

  const programme = [2, 1, 144, 2, 0, 60, 0, 0]
  all.command(pump, {
    sxh_status: 2,
    local_sxh_mode1: programme,
    local_sxh_mode2: programme,
    start_status: true,
  })
  // Of these 90 seconds the first programme takes 60. The second has then run for 30, which is the
  // last number of its list below.
  later(1.5 * MINUTE)
  assert.equal(pump.points.sxh_mode_status, 2, 'the second programme of the comfort cycle runs')
  assert.deepEqual(pump.points.local_sxh_mode2, [2, 1, 144, 2, 0, 60, 0, 30])
  all.press(pump, 'power')

  // The temp_current of 99 sent along doesn't last: after two minutes the reading is the 60 that
  // was set.
  all.command(maker, { switch: true, temp_set: 60, wateryield: 90, temp_current: 99 })
  later(2 * MINUTE)
  assert.deepEqual([maker.points.temp_current, maker.points.work_state], [60, 1])
  // Raising the temperature just before pouring makes the water too cold, so the pour is accepted
  // but has to wait for the heating.
  all.command(maker, { temp_set: 70 })
  all.press(maker, 'pour')
  later(2000)
  assert.deepEqual([maker.points.water_output, maker.points.output_process], [true, 0], 'still too cold')
  later(MINUTE)
  const brewing = all.finishedTasks.at(-1)!
  assert(brewing.kind === 'brewing' && brewing.millilitres === 90 && brewing.temperature === 70)
  assert.equal(maker.points.output_process, 2, 'the bottle is ready')
  later(3 * MINUTE)
  assert.equal(maker.points.output_process, 0, 'somebody has taken it')

  all.command(steriliser, { switch: true, work_mode: 0, auto_time: 30 })
  later(20_000)
  // The remaining time fell from 30 to 20 in 20 seconds, so it doesn't count the clock's seconds
  // one by one. After 60 seconds in all it is 0 and the steriliser has switched itself off.
  assert.equal(steriliser.points.work_remain_time, 20)
  later(40_000)
  assert.deepEqual([steriliser.points.switch, steriliser.points.work_remain_time], [false, 0])
  world.dispose()
})

test('the appliances behind a gateway go offline with it, and phones are notified', () => {
  const { world, all } = household()
  const { gateway } = extras.gateway.add(world, xiaoman)
  const behind = [...all.all.values()].filter((one) => one.gateway === gateway)
  const changes: string[] = []
  const ignore = () => {}
  const presence = ({ mac, online }: Appliance) => void changes.push(`${mac} ${online}`)
  // Added after the gateway, so that the list holds only what setNetwork causes. The order counts
  // too: first the gateway, then those behind it, whose `online` depends on the gateway's.
  all.listeners.add({ presence, report: ignore, bound: ignore, upgrade: ignore })
  all.setNetwork(gateway, false)
  assert.deepEqual(
    changes,
    [gateway, ...behind].map(({ mac }) => `${mac} false`),
  )
  world.dispose()
})

test('buttons on the page of the sandbox change the appliances', async () => {
  const sandbox = await startSandbox()
  try {
    assert.match(await (await fetch(`${sandbox.address}/sandbox`)).text(), /Log in by hand/)
    const pump = [...appliances(sandbox.world).all.values()].find(({ model }) => model === models.pumpR86)!
    // The answer describes all families, and the pump is looked for in the first one. It stays the
    // same pump throughout, so each press builds on the state that the former one left.
    const press = async (button: string) => {
      const answer = await fetch(`${sandbox.address}/sandbox/appliances/${pump.id}/${button}`, {
        method: 'POST',
      })
      const { families } = (await answer.json()) as any
      return families[0].appliances.find(({ id }: any) => id === pump.id).state
    }
    assert.match(await press('start'), /pumping/)
    assert.match(await press('battery'), /battery 5 %/)
    assert.match(await press('reach'), /out of Bluetooth reach/)
    assert.match(await press('fault'), /faulty/)
  } finally {
    // Closes the server even after a failed check, since an open one could keep the test process
    // running.
    await sandbox.close()
  }
})
