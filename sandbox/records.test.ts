/*
 * Drives a running sandbox over HTTP as two accounts and checks what it records about pumpings,
 * bottles, feedings and modes. One server serves all tests, and the world is reset before each.
 * Within a test, state builds up, so the order of the steps counts: run makes an appliance work
 * and moves the clock of the world, then ask reads or changes the result through the routes.
 */
import assert from 'node:assert/strict'
import { after, beforeEach, test } from 'node:test'
import dayjs from 'dayjs'
import { accounts } from './accounts.ts'
import { appliances } from './appliances/appliances.ts'
import { models } from './appliances/models.ts'
import { babies } from './resources/babies.ts'
import { notices } from './resources/notices.ts'
import { startSandbox } from './server.ts'

const sandbox = await startSandbox()
after(() => sandbox.close())
beforeEach(() => sandbox.reset())

const MOTHER = '1001'
const FATHER = '1002'

/**
 * Signs in as the account and sends the request. Refusals are told by the code in the JSON body,
 * which the tests compare; the HTTP status isn't looked at.
 */
async function ask(uid: string, method: string, path: string, data?: unknown) {
  const headers = { authorization: accounts(sandbox.world).open(uid).token }
  // These paths take the data as the whole body, the others wrapped in an envelope.
  // appdataSata/v2/detail is bare, but appdataSata/foam/detail is wrapped, since the pattern wants
  // v2 or detail right after appdataSata.
  const isBare = /appdataSata\/(v2|detail)/.test(path)
  const body =
    data === undefined ? undefined : JSON.stringify(isBare ? data : { appKey: '', version: '1.0', data })
  const answer = await fetch(`${sandbox.address}/aep/tavemi/${path}`, { method, body, headers })
  return (await answer.json()) as { code: number; data: any }
}
const timeText = (time: number) => dayjs(time).format('YYYY-MM-DD HH:mm:ss')
const the = (model: object) =>
  [...appliances(sandbox.world).all.values()].find(
    (entry) => entry.model === model && entry.users.has(MOTHER),
  )!

/**
 * The command goes first, so the seconds that follow pass in the state it sets; catchUp then lets
 * the appliances work through the time skipped. With 600 seconds the clock moves 600,000 ms
 * without any waiting.
 */
function run(model: object, values: object, seconds: number) {
  const all = appliances(sandbox.world)
  all.command(the(model), { ...values })
  sandbox.world.setClock(sandbox.world.now() + seconds * 1000)
  all.clock.catchUp()
}
const startPump = (seconds: number) =>
  run(models.pumpR86, { power_status: true, start_status: true, work_mode: 2 }, seconds)
const stopPump = () => run(models.pumpR86, { power_status: false }, 1)

test('phones send no cookie with their time zone: times are in the zone of the quiet hours', async () => {
  for (const [zone, offset] of [
    [8, '+08:00'],
    [-3.5, '-03:30'],
  ] as const) {
    notices(sandbox.world).settingOf(MOTHER).zone = zone
    // Cut to the full second because ctime has no milliseconds: created at 12:00:00.700, it reads
    // 12:00:00 and would seem earlier than an exact start.
    const before = Math.floor(Date.now() / 1000) * 1000
    await ask(MOTHER, 'POST', 'app/baby/add', {
      name: offset,
      avatar: '',
      gender: 1,
      birthday: '2026-01-01 00:00:00',
    })
    const { ctime } = (await ask(MOTHER, 'GET', 'app/baby/list')).data.at(-1)
    // Reads the text as a time in the expected zone: 00:00:00 with -03:30 is 03:30 UTC. Text
    // written in another zone would fall outside the interval.
    const createdAt = Date.parse(`${ctime.replace(' ', 'T')}${offset}`)
    assert.ok(createdAt >= before && createdAt <= Date.now(), `${ctime} ${offset}`)
  }
})

test('a pumping is one record, whether the pump or a panel reports it first; sums and reports follow from the records', async () => {
  const { sno, productKey } = the(models.pumpR86)
  const since = { startTime: sandbox.world.now(), endTime: sandbox.world.now() + 24 * 3600_000 }
  const list = async () =>
    (
      await ask(MOTHER, 'POST', 'appdataSata/v2/detail', {
        query: { snoList: [sno], ...since },
        current: 1,
        size: 50,
      })
    ).data.records
  const save = (fields: object) =>
    ask(MOTHER, 'POST', 'app/deviceRecordSuck/addSuckRecord', { sno, ...fields })

  startPump(600)
  stopPump()
  // The panels of two phones report the same pumping.
  for (let i = 0; i < 2; i++) await save({ duration: 600, leftMilkAmount: 40 })
  const [first, ...others] = await list()
  assert.deepEqual([first.leftMilkAmount, first.duration, others.length], [40, 600, 0])
  // The panels sent no right amount, so the pump's own value must have stayed in the record.
  assert.ok(first.rightMilkAmount > 0)

  // The next pumping is a record of its own; this time the panel reports it before the pump.
  startPump(300)
  // The pump still runs here, so its own report has to join this record later rather than add one.
  await save({ duration: 300, rightMilkAmount: 30 })
  stopPump()
  await ask(MOTHER, 'POST', 'app/deviceRecordSuck/addManualSuckRecord', {
    leftMilkAmount: 5,
    rightMilkAmount: 5,
    duration: 60,
    logDate: timeText(sandbox.world.now()),
  })
  const records = await list()
  assert.equal(records.length, 3)
  await ask(MOTHER, 'POST', `app/deviceRecordSuck/editSuckRecord/${first.id}`, { leftMilkAmount: 50 })

  // The sum starts at 10 because the records were read before the edit that raised the left amount
  // from 40 to 50.
  const total = records.reduce((sum: number, entry: { sum: number }) => sum + entry.sum, 10)
  const query = new URLSearchParams({
    snoList: sno,
    startTime: `${since.startTime}`,
    endTime: `${since.endTime}`,
  })
  const days = (await ask(MOTHER, 'GET', `appdataSata/v2/aggData?${query}&unitType=MONTHS`)).data
  assert.equal(
    days.reduce(
      (sum: number, { data }: any) => sum + Object(typeof data === 'string' ? JSON.parse(data) : data).sum,
      0,
    ),
    total,
  )
  const year = (await ask(MOTHER, 'GET', `appdataSata/aggData?${query}&aggregatorType=YEAR_REPORT`)).data
  assert.equal(
    year.reduce((sum: number, month: { data: { sum: number } }) => sum + month.data.sum, 0),
    total,
  )
  const report = await ask(MOTHER, 'POST', 'app/suckWeeklyReport/totalAnalysis', { ...since, productKey })
  // This 10 is another one: the manual record's 5 + 5. The report covers the two pumpings of the
  // pump, without it.
  assert.deepEqual([report.data.count, report.data.total], [2, total - 10])

  const ids = records.map(({ id }: { id: number }) => id)
  // The father tries first, while the records still exist; otherwise his false would prove
  // nothing.
  assert.equal((await ask(FATHER, 'DELETE', 'app/deviceRecordSuck/batchDel', ids)).data, false)
  assert.equal((await ask(MOTHER, 'DELETE', 'app/deviceRecordSuck/batchDel', ids)).data, true)
  assert.deepEqual(await list(), [])
})

test('a poured bottle is one record, for the chosen baby, and can be put right', async () => {
  const { sno, productKey, mac } = the(models.makerN75)
  const startTime = sandbox.world.now()
  const baby = (await ask(MOTHER, 'POST', `app/baby/${productKey}/${mac}`, { name: '小雨' })).data
  // Has to come before the pouring, as the bottle is recorded for the baby chosen at that moment.
  await ask(MOTHER, 'PUT', `app/baby/select/${baby.id}`)
  // The father's maker is shared with the mother: he finds her baby on it.
  const sharedMaker = the(models.makerN86pro)
  const { data: known } = await ask(FATHER, 'GET', `app/baby/${sharedMaker.productKey}/${sharedMaker.mac}`)
  assert.equal(known[0].name, '小满')
  run(models.makerN75, { switch: true, wateryield: 60, water_output: true }, 90)
  const found = async (query = {}) =>
    (await ask(MOTHER, 'POST', `appdataSata/foam/detail/${sno}/1`, { query: { startTime, ...query } })).data
      .records
  const [bottle] = await found({ babyId: baby.id })
  assert.equal(bottle.wateryield, 60)

  // A panel's report of the same 60 joins the maker's record and adds the bottle's id; the update
  // then puts 90 in place of 60. Two records, or a sum of 150, would mean that the report was
  // counted anew.
  await ask(MOTHER, 'POST', 'appdataSata/foam/add', { sno, wateryield: 60, bottleId: 4 })
  await ask(MOTHER, 'POST', 'appdataSata/foam/update', { sno, id: bottle.id, wateryield: 90 })
  assert.deepEqual(
    (await found()).map(({ wateryield, babyId, bottleId }: any) => [wateryield, babyId, bottleId]),
    [[90, baby.id, 4]],
  )
  const sums = await ask(MOTHER, 'POST', `appdataSata/foam/aggData/1?sno=${sno}&startTime=${startTime}`, {
    babyId: baby.id,
  })
  assert.equal(sums.data[0].attrs.wateryield, 90)
  const [{ id }] = babies(sandbox.world).of(MOTHER)
  assert.deepEqual(await found({ babyId: id }), [])
  assert.equal(
    (await ask(FATHER, 'POST', 'appdataSata/foam/update', { sno, id: bottle.id, wateryield: 1 })).code,
    403,
  )
})

test('modes that somebody has created are kept in the chosen order, and nobody else can change them', async () => {
  const { sno, productKey } = the(models.pumpR86)
  const CYCLES = 'app/devices/comfort_cycle_modes'
  const ids = []
  for (const name of ['a', 'b']) ids.push((await ask(MOTHER, 'POST', CYCLES, { productKey, name })).data.id)
  await ask(MOTHER, 'PUT', `${CYCLES}/sorted_location`, { ids: [ids[1], ids[0]] })
  const names = async (uid: string) =>
    (await ask(uid, 'GET', `${CYCLES}?productKey=${productKey}`)).data.map(
      ({ name }: { name: string }) => name,
    )
  // The ids were sent as b, a, so this order comes back, and the father gets an empty list rather
  // than the mother's modes.
  assert.deepEqual([await names(MOTHER), await names(FATHER)], [['b', 'a'], []])

  const MODE = 'app/device/custom_mode'
  const { id } = (await ask(MOTHER, 'POST', MODE, { sno, productKey, modeContent: '0102' })).data
  assert.equal((await ask(FATHER, 'DELETE', MODE, { ids: [id] })).code, 403)
  // Also shows that the refused deletion left the mode in place.
  await ask(MOTHER, 'PUT', MODE, { id, modeContent: '0103' })
  assert.equal((await ask(MOTHER, 'GET', `${MODE}?sno=${sno}`)).data[0].modeContent, '0103')
})

const DAY = 24 * 3600_000

test('a bottle that was poured for a baby is listed beside the feedings entered by hand, for the baby’s parent only', async () => {
  const startTime = sandbox.world.now()
  const [{ id: babyId }] = babies(sandbox.world).of(MOTHER)
  const { sno, productKey } = the(models.makerN75)
  await ask(MOTHER, 'PUT', `app/baby/select/${babyId}`)
  run(models.makerN75, { switch: true, wateryield: 60, water_output: true }, 90)
  const feeding = {
    babyId,
    type: 2,
    waterOutput: 80,
    logDate: timeText(startTime + 60_000),
    remark: '睡着了',
  }
  await ask(MOTHER, 'POST', 'appdataSata/foam/addManual', feeding)

  const query = {
    babyId,
    feedType: 0,
    snoList: ['another'],
    startTime: startTime - 1000,
    endTime: startTime + DAY,
  }
  const found = async (fields = {}, uid = MOTHER) => {
    const wanted = { ...query, currentPage: 1, pageSize: 10, ...fields }
    return (await ask(uid, 'POST', 'app/babyFeed/list', wanted)).data
  }
  const summaryOf = ({ feedType, waterOutput, source, remark }: any) => [
    feedType,
    waterOutput,
    source,
    remark,
  ]
  // The list of makers limits poured bottles but not feedings by hand: with another maker named,
  // just the one entered by hand is found.
  const [milk] = (await found()).records
  assert.deepEqual(summaryOf(milk), [2, 80, 1, '睡着了'])
  const [bottle] = (await found({ snoList: [sno], feedType: 1 })).records
  assert.deepEqual([...summaryOf(bottle), bottle.productKey], [1, 60, 2, undefined, productKey])
  const { pages, total } = await found({ snoList: [], startTime: startTime - 28 * DAY, pageSize: 50 })
  // An empty list of makers and 28 more days bring in the feedings that a new world starts with;
  // pages round up, so 101 entries would make 3.
  assert.ok(total > 100 && pages === Math.ceil(total / 50))
  assert.equal((await found({}, FATHER)).total, 0)

  const { id, reportTime } = milk
  const edit = (fields: object) =>
    ask(MOTHER, 'POST', 'app/babyFeed/edit', { id, reportTime, babyId, ...fields })
  assert.equal((await edit({ reportTime: bottle.reportTime, waterOutput: 1 })).code, 403)
  await edit({ waterOutput: 95 })
  assert.deepEqual(summaryOf((await found()).records[0]), [2, 95, 1, '睡着了'])
  assert.equal((await ask(MOTHER, 'POST', 'app/babyFeed/delete', { id, reportTime, babyId })).data, true)
  // The poured bottle still exists, but the query names another maker, so zero is right here.
  assert.equal((await found()).total, 0)
})

test('people choose the pumps, former ones too, whose records they see; a body in the wrong form changes nothing', async () => {
  const list = async () => (await ask(MOTHER, 'GET', 'appdataSata/v2/suckDevices')).data
  const pumps = await list()
  assert.deepEqual(
    pumps.map(({ bound, synced }: any) => [bound, synced]),
    [
      [false, true],
      [true, true],
    ],
  )
  // Sets synced to bound: the former pump goes from true to false, the present one stays true. So
  // a stored change would show in the list.
  const configs = pumps.map(({ sno, bound }: any) => ({ sno, synced: bound }))
  const save = (body: object) => ask(MOTHER, 'POST', 'appdataSata/v2/syncConfig', body)
  assert.equal((await save({ configs })).code, 400)
  // Paths under v2 get no envelope from ask, so this one becomes the body itself and deviceType
  // isn't at its top level.
  assert.equal((await save({ appKey: '', version: '1.0', data: { deviceType: 1, configs } })).code, 400)
  assert.deepEqual(await list(), pumps)
  await save({ deviceType: 1, configs })
  assert.deepEqual(
    (await list()).map(({ synced }: any) => synced),
    [false, true],
  )
})
