/*
 * Checks which requests the calls for babies send and how they read the answers, with
 * `window.fetch` mocked before each test. The mock answers with whatever `data` holds at that
 * moment, so a test sets it before it calls. The table looks only at what was sent, the last test
 * only at what came back.
 */
import { globals } from '@/config/globals'
import * as calls from './babies'

let data: unknown

beforeEach(() => {
  globals.token = 'token'
  window.fetch = jest.fn(async () => ({
    ok: true,
    status: 200,
    json: async () => ({ code: 200, data }),
  })) as any
})

const page = { babyId: 7, currentPage: 1, pageSize: 10 }

test.each([
  ['a baby is deleted', () => calls.deleteBaby(7), 'DELETE 7', undefined],
  ['a record is deleted', () => calls.deleteGrowthRecord(42), 'POST growth/record/delete?id=42', undefined],
  ['records come by page', () => calls.fetchGrowthRecordList({ babyId: 7 }), 'POST growth/record/list', page],
  [
    'a metric is requested',
    () => calls.fetchGrowthOverview(7, 3),
    'GET growth/overview?babyId=7&type=3',
    undefined,
  ],
])('%s', async (_, call, request, body) => {
  await call()
  const [address, sent] = jest.mocked(window.fetch).mock.lastCall as any
  expect(`${sent.method} ${String(address).split('/app/baby/')[1]}`).toBe(request)
  // The payload travels under `data` in the body; a request without a body must give undefined
  // here.
  expect(sent.body && JSON.parse(sent.body).data).toEqual(body)
})

test('empty answers become empty values, and texts with numbers become numbers', async () => {
  data = ' \n'
  expect(await calls.fetchGrowthRecordAiAnalysis(1)).toMatchObject({ success: true, data: '' })
  data = null
  expect((await calls.fetchGrowthCurve(7, 1)).data).toEqual({ babyData: [] })
  // The second point has no `value`, so the reader drops it.
  data = { babyData: [{ ageMonth: '1.5', value: 4 }, { ageMonth: 2 }] }
  expect((await calls.fetchGrowthCurve(7, 1)).data).toEqual({ babyData: [{ ageMonth: 1.5, value: 4 }] })
  data = { currentValue: null, growthTrend: 'steady' }
  expect((await calls.fetchGrowthOverview(7, 1)).data).toEqual({ growthTrend: 'steady' })
})
