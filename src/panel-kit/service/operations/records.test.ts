/*
 * Checks which HTTP request the panel operations send, and what a demo appliance answers without
 * one. `window.fetch` is replaced before each test by a mock that succeeds with empty data; `call`
 * runs an operation by its name, and `latestRequest` turns the last fetch into a short text and a
 * body. Most cases are rows of the `requests` table, each run as its own test. Two further tests
 * cover the removal of one baby's records and the random values of a demo appliance.
 */
import dayjs from 'dayjs'
import { globals } from '@/config/globals'
import { operationsFor, type Panel } from '.'

/**
 * The space in `sno` is deliberate input: it shows up as `SN%201` in the expected paths, which
 * proves that the value is encoded.
 */
const device: any = { mac: 'AA:01', productKey: 'key', sno: 'SN 1' }
const ids = { productKey: 'key', mac: 'AA:01', sno: 'SN 1' }
const stores = { homes: { current: 5 } }
const panel = { service: { _device: device }, stores } as unknown as Panel
const call = (name: string, ...args: unknown[]) => operationsFor(panel)[name](...args)
const range = { startTime: 1, endTime: 2 }

beforeEach(() => {
  globals.token = 'token'
  const answer = { code: 200, data: {} }
  const text = async () => JSON.stringify(answer)
  // Offers the same answer through `json` and `text`, so an operation gets it whichever way it
  // reads the response.
  window.fetch = jest.fn(async () => ({ ok: true, status: 200, json: async () => answer, text })) as any
})

/** Method, path and body of the latest request. A body in the app's usual envelope is given as `{ data }`. */
function latestRequest() {
  const [address, { method, body }] = jest.mocked(window.fetch).mock.lastCall as any
  // Drops everything up to and including the first `/tavemi/`, so the expected texts don't depend
  // on the server's address. An address without that part stays whole and fails the comparison.
  const path = String(address).replace(/^.*?\/tavemi\//, '')
  // Without a body `content` stays undefined, which matches a row that has no fourth entry.
  const content = body && JSON.parse(body)
  return content && 'appKey' in content
    ? [`${method} ${path}`, { data: content.data }]
    : [`${method} ${path}`, content]
}

/**
 * Carries more than the server should get: `color` appears in neither expected body, and `id` goes
 * into the path of an edit.
 */
const bottle = { id: 3, name: 'b', icon: 1, num: 2, babyId: 7, bottleWeight: 86, color: 'red' }
const newBottle = { data: { name: 'b', icon: 1, num: 2, babyId: 7, bottleWeight: 86 } }
/**
 * An edit sends neither `num` nor `bottleWeight`, although the caller passes both.
 */
const editedBottle = { data: { name: 'b', icon: 1, babyId: 7 } }
const SUCK = 'app/deviceRecordSuck'
const CYCLES = 'app/devices/comfort_cycle_modes'
const MODE = 'app/device/custom_mode'
const FOAM = 'appdataSata/foam'

/**
 * Rows hold the operation's name, its arguments, the expected method and path, and the expected
 * body. Several operations have two rows to pin a choice: `querySuckRecord` takes `sno` from the
 * device or, if given, from the query, and `aggregateData` sends a GET for the query with `attrs`
 * and `unit`, but a POST to the foam path for the one without them.
 */
const requests: [name: string, args: unknown[], request: string, body?: unknown][] = [
  ['addSuckRecord', [{ duration: 9 }], `POST ${SUCK}/addSuckRecord`, { data: { duration: 9 } }],
  ['querySuckRecord', [range], 'POST appdataSata/detail/SN%201', { query: range, size: 10, current: 1 }],
  [
    'querySuckRecord',
    [{ ...range, sno: 'X', current: 2 }],
    'POST appdataSata/detail/X',
    { query: range, size: 10, current: 2 },
  ],
  ['editSuckRecord', [42, { duration: 9 }], `POST ${SUCK}/editSuckRecord/42`, { data: { duration: 9 } }],
  ['deleteSuckRecord', [42], `DELETE ${SUCK}/editSuckRecord/SN%201/42`],
  ['batchDeleteSuckRecord', [[1, 2]], `DELETE ${SUCK}/batchDel`, { data: [1, 2] }],
  [
    'suckWeeklyReportTotalAnalysis',
    [{ ...range, productKey: 'k', x: 1 }],
    'POST app/suckWeeklyReport/totalAnalysis',
    { data: { ...range, productKey: 'k' } },
  ],
  [
    'suckWeeklyReportPpCurve',
    [{ ...range, productKey: '' }],
    'POST app/suckWeeklyReport/ppCurve',
    { data: range },
  ],
  ['fetchRepeatList', [], `GET ${CYCLES}?productKey=key`],
  [
    'addRepeat',
    [{ productKey: 'other', name: 'm' }],
    `POST ${CYCLES}`,
    { data: { productKey: 'key', name: 'm' } },
  ],
  ['deleteRepeat', ['../x'], `DELETE ${CYCLES}/..%2Fx`],
  ['putRepeatSort', [{ ids: [2, 1] }], `PUT ${CYCLES}/sorted_location`, { data: { ids: [2, 1] } }],
  ['getCustomModeWithScene', [], `GET ${MODE}/with_scene?product_key=key&home_id=5&sno=SN%201`],
  ['postCustomMode', ['aa'], `POST ${MODE}`, { data: { productKey: 'key', modeContent: 'aa', sno: 'SN 1' } }],
  [
    'putCustomMode',
    [{ id: 1, modeContent: 'aa' }],
    `PUT ${MODE}`,
    { data: { id: 1, productKey: 'key', modeContent: 'aa' } },
  ],
  ['deleteCustomMode', [[1]], `DELETE ${MODE}`, { data: { ids: [1] } }],
  ['putFeedInfo1', [{ a: 1 }], 'PUT app/feedInfo', { data: { a: 1 } }],
  [
    'aggregateData',
    [{ start_ts: 1, end_ts: 2, attrs: ['a', "b'"], aggregator: 'SUM', unit: 'DAYS', type: 3 }],
    'GET appdataSata/aggData?aggregatorType=SUM&attrs=a&attrs=b%27&endTime=2&fillMissingDays=false&sno=SN%201&startTime=1&unitType=DAYS',
  ],
  [
    'aggregateData',
    [{ start_ts: 1, end_ts: 2, aggregator: 'SUM', type: 3, babyId: undefined }],
    `POST ${FOAM}/aggData/3?aggregatorType=SUM&endTime=2&sno=SN%201&startTime=1`,
    {},
  ],
  ['queryBabyListAPI', [], 'GET app/baby/key/AA:01'],
  ['createBaby', ['Lily'], 'POST app/baby/key/AA:01', { data: { name: 'Lily' } }],
  [
    'createBabyWithData',
    [{ name: 'L', gender: 2 }],
    'POST app/baby/key/AA:01',
    { data: { name: 'L', gender: 2 } },
  ],
  ['editBabyWithData', [7, { id: 7, name: 'L' }], 'PUT app/baby/7', { data: { name: 'L' } }],
  ['selectBabyAPI', [7], 'PUT app/baby/select/7'],
  ['queryBottleByFamilyAPI', [], 'GET app/bottle/key/AA:01'],
  ['createBottleAPI', [bottle], 'POST app/bottle', newBottle],
  ['editBottle', [bottle], 'PUT app/bottle/3', editedBottle],
  ['addDataSataFoam', [{ sno: 'X', temp: 45 }], `POST ${FOAM}/add`, { data: { ...ids, sno: 'X', temp: 45 } }],
  [
    'getFoamDetailAPI',
    ['X', 1, 2, 20, range],
    `POST ${FOAM}/detail/X/1`,
    { data: { current: 2, size: 20, query: range } },
  ],
  [
    'queryMilkBrewingMachineDetail',
    [{ ...range, type: 1, current: 1, size: 9 }],
    `POST ${FOAM}/detail/SN%201/1`,
    { current: 1, size: 9, query: range },
  ],
  [
    'removeMilkBrewingMachineRecords',
    [{ ...range, sno: 'X', ids: [1] }],
    `DELETE ${FOAM}/detail/batch/X`,
    { ...range, ids: [1] },
  ],
  ['removeMilkBrewingMachineDetail', [range], `DELETE ${FOAM}/detail/SN%201`, range],
  [
    'getWeeklyGularityAnalysis',
    [{ sno: 'X', data: range }],
    'POST app/weeklyReport/regularityAnalysis/X',
    { data: range },
  ],
]

// The rows become objects because `$name` and `$request` in the title are filled in from
// properties.
test.each(requests.map(([name, args, request, body]) => ({ name, args, request, body })))(
  '$name sends $request',
  async ({ name, args, request, body }) => {
    expect(await call(name, ...args)).toMatchObject({ success: true, data: {} })
    // `toEqual` treats undefined properties as absent, but a superfluous field with a value fails
    // the row.
    expect(latestRequest()).toEqual([request, body])
  },
)

// Without `babyId` the same operation sends a DELETE for the whole `sno`, as its row in the table
// shows. With one, the last request must be a query for that baby's records; a DELETE at this
// point would take the other babies' records too.
test('removing one baby’s records keeps those of the others', async () => {
  await call('removeMilkBrewingMachineDetail', { ...range, babyId: 7 })
  expect(latestRequest()).toEqual([
    `POST ${FOAM}/detail/SN%201/1`,
    expect.objectContaining({ query: { ...range, babyId: 7 } }),
  ])
})

test('a demo appliance has random values, at most 32', async () => {
  // Spreads `device` into a new object, so the shared one doesn't become a demo appliance for
  // other tests.
  const demo = operationsFor({ ...panel, service: { _device: { ...device, isVirtual: true } } } as Panel)
  const start = dayjs('2026-03-04 22:00:00')
  // The result is used without `await`: a demo appliance answers synchronously. `attrs` is a
  // comma-separated text here, while the table passes a list.
  const past = (hours: number, unit: string) =>
    demo.aggregateData({ start_ts: +start, end_ts: +start.add(hours, 'hour'), attrs: 'a,b', unit }) as any[]
  // From 22:00 to 01:00 there are three entries, the last one past midnight. The end is exclusive,
  // so 01 has none.
  expect(past(3, 'HOURS').map(({ datetime }) => datetime)).toEqual(['2026030422', '2026030423', '2026030500'])
  // Forty days would give 40 entries; the limit cuts them to 32.
  expect(past(40 * 24, 'DAYS')).toHaveLength(32)
  // One hour is less than a day but still yields the entry of the day in which it starts.
  expect(past(1, 'DAYS')).toEqual([
    {
      attrs: { a: expect.any(Number), b: expect.any(Number) },
      uid: 'virtual',
      product_key: 'key',
      datetime: '20260304',
    },
  ])
  expect(past(0, 'DAYS')).toEqual([])
  expect(window.fetch).not.toHaveBeenCalled()
})
