/*
 * Checks the timers of appliances, a home's emergency contacts and the settings for alarms,
 * through HTTP requests to a running sandbox. The tests share one server, whose data are reset
 * before each of them. They send requests with `ask`, but also reach into `sandbox.world` to find
 * an appliance, change its owner or move the clock. Time is set by hand, so no test waits for a
 * timer.
 */
import assert from 'node:assert/strict'
import { after, beforeEach, test } from 'node:test'
import { accounts } from './accounts.ts'
import { appliances } from './appliances/appliances.ts'
import { models } from './appliances/models.ts'
import { homes } from './homes.ts'
import { startSandbox } from './server.ts'

const sandbox = await startSandbox()
after(() => sandbox.close())
beforeEach(() => {
  sandbox.reset()
  // Gives everybody in a home the right to its appliances.
  homes(sandbox.world).tidy()
})

const MOTHER = '1001'
const FATHER = '1002'
/**
 * Searches anew on each call, because the data are reset before each test and an appliance found
 * earlier might not belong to the present world.
 */
const warmer = () =>
  [...appliances(sandbox.world).all.values()].find(({ model, owner }) => model === models.warmerW60 && owner)!

/**
 * `line` is a method and a path without its leading slash, parted by one space. Each call opens a
 * session for `uid`, so no test has to log in first. Without `data` there is no body, which
 * `fetch` requires for a GET.
 */
async function ask(uid: string, line: string, data?: object) {
  const [method, path] = line.split(' ')
  const { token } = accounts(sandbox.world).open(uid, 1e9)
  const answer = await fetch(`${sandbox.address}/${path}`, {
    method,
    headers: { authorization: token, 'x-quenmar-user-token': token },
    body: data && JSON.stringify(data),
  })
  return (await answer.json()) as any
}
/**
 * The world's clock has to move first: the appliances then catch up with the new time, and timers
 * that fell due have run when the next line looks at the switch.
 */
const setClock = (time: string) => {
  sandbox.world.setClock(Date.parse(time))
  appliances(sandbox.world).clock.catchUp()
}

test('a timer runs at its time on each of its days, until it is switched off or the appliance has another owner', async () => {
  const appliance = warmer()
  const SCHEDULER = `app/devices/${appliance.did}/scheduler`
  // Reads the switch and then turns it off, so that a true can only come from a timer that ran
  // since the last call.
  const isOn = () => {
    const { switch: on } = appliance.points
    appliances(sandbox.world).set(appliance, { switch: false })
    return on
  }
  // A Friday.
  setClock('2027-01-01T22:00:00Z')
  const daily = { attrs: { switch: true }, enabled: true, time: '23:00', date: '', repeat: 'fri,sun' }
  const { id } = await ask(MOTHER, `POST ${SCHEDULER}`, daily)
  // Runs on a single date, the Saturday, because `repeat` is "none".
  await ask(MOTHER, `POST ${SCHEDULER}`, { ...daily, repeat: 'none', date: '2027-01-02', time: '08:00' })
  const seen = []
  // These moments are in UTC, and the expected values rest on the timers' times being read in the
  // same zone.
  for (const time of [
    '2027-01-01T22:59:58Z',
    '2027-01-01T23:00:02Z',
    '2027-01-02T07:00:00Z',
    '2027-01-02T09:00:00Z',
    '2027-01-02T23:30:00Z',
    '2027-01-03T23:30:00Z',
  ]) {
    setClock(time)
    seen.push(isOn())
  }
  // Nothing two seconds before 23:00 on Friday, on two seconds after it; still off on Saturday at
  // 07:00, on by 09:00 through the single timer of 08:00; off on Saturday night, which "fri,sun"
  // leaves out, and on again on Sunday.
  assert.deepEqual(seen, [false, true, false, true, false, true])

  await ask(MOTHER, `PUT ${SCHEDULER}/${id}`, { ...daily, enabled: false })
  // The next Friday, half an hour after the timer would have run.
  setClock('2027-01-08T23:30:00Z')
  assert.equal(isOn(), false)
  // A timer that is switched off and one that has had its only day both stay in the list, and
  // another member of the home sees them.
  assert.equal((await ask(FATHER, `GET ${SCHEDULER}`)).length, 2)
  // The clock moves on between the two changes, so the appliances catch up before the father
  // becomes the owner. The empty list shows that he doesn't inherit the timers.
  appliances(sandbox.world).revoke(appliance, MOTHER)
  setClock('2027-01-08T23:31:00Z')
  appliances(sandbox.world).grant(appliance, FATHER, 'owner')
  assert.deepEqual(await ask(FATHER, `GET ${SCHEDULER}`), [])
})

test('a home has three contacts at most, each once, and only its owner changes them', async () => {
  const PATH = 'aep/app/smart_home/emergency_contacts'
  const [home] = homes(sandbox.world).of(MOTHER)
  const add = async (uid: string, mobile: string) =>
    (await ask(uid, `POST ${PATH}`, { homeId: home.id, name: 'x', areaCode: '+86', mobile })).code
  // The calls are awaited one after the other, and the codes depend on that order. The father
  // isn't the owner; "1" is taken once and refused as a duplicate; "2" fits; "3" is one too many,
  // since the home already has a contact at the start.
  assert.deepEqual(
    [
      await add(FATHER, '1'),
      await add(MOTHER, '1'),
      await add(MOTHER, '1'),
      await add(MOTHER, '2'),
      await add(MOTHER, '3'),
    ],
    [403, 200, 1300014, 200, 1300016],
  )
  // The father may read the contacts, although he can't delete them.
  const { data } = await ask(FATHER, `GET ${PATH}?homeId=${home.id}`)
  const ids = data.map(({ id }: any) => id)
  assert.equal((await ask(FATHER, `DELETE ${PATH}`, { ids })).code, 403)
  assert.equal((await ask(MOTHER, `DELETE ${PATH}`, { ids })).code, 200)
  assert.deepEqual((await ask(MOTHER, `GET ${PATH}?homeId=${home.id}`)).data, [])
})

test('each account is notified of an appliance’s alarms in its own way; the data that its panel stores are the same for all', async () => {
  const { productKey, mac, sno } = warmer()
  const SETTING = `aep/app/smart_home/homes/getSingleDeviceNoticeSetting?productKey=${productKey}&mac=${mac}`
  const { data: own } = await ask(MOTHER, `GET ${SETTING}`)
  await ask(MOTHER, 'POST aep/app/smart_home/homes/singleDeviceNoticeSetting', {
    id: own.id,
    jgNotice: false,
  })
  // Compares the whole setting, so a change to any other field would fail, too.
  assert.deepEqual((await ask(MOTHER, `GET ${SETTING}`)).data, { ...own, jgNotice: false })
  assert.equal((await ask(FATHER, `GET ${SETTING}`)).data.jgNotice, true)

  const NOTICES = 'aep/app/device/notice_settings'
  const { data: notice } = await ask(MOTHER, `POST ${NOTICES}`, { sno, enable: true, name: 'hot' })
  assert.equal((await ask(FATHER, `DELETE ${NOTICES}/${notice.id}`)).code, 403)
  // The notice is still there after the father's refused attempt to delete it.
  assert.deepEqual((await ask(MOTHER, `GET ${NOTICES}/${sno}`)).data, [notice])

  const PRESET = `aep/app/smart_home/devices/${sno}/preset`
  await ask(MOTHER, `POST ${PRESET}`, { level: 3 })
  assert.deepEqual((await ask(FATHER, `GET ${PRESET}`)).data, { level: 3 })
})
