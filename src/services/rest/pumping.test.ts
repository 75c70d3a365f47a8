/*
 * Checks the pumping requests down to the network: only `window.fetch` is replaced, so the real
 * request code and readers run. A test sets `data`, which the mock reads when it is called, and
 * `sent` then tells what the last request contained.
 */
import { globals } from '@/config/globals'
import { fetchSuckDevices, querySuckRecordAggDataV2, querySuckRecordDetailV2 } from './pumping'

const range = { startTime: 1, endTime: 2 }
let data: unknown

beforeEach(() => {
  globals.token = 'token'
  window.fetch = jest.fn(async () => ({
    ok: true,
    status: 200,
    json: async () => ({ code: 200, data }),
  })) as any
})

const sent = () => {
  const [address, { body }] = jest.mocked(window.fetch).mock.lastCall as any
  // Cuts the address after "/v2/", so that the expectations don't depend on the host or the path
  // before it.
  return [String(address).replace(/^.*\/v2\//, ''), body && JSON.parse(body)]
}

test('requests the records of several pumps by page, and their sums', async () => {
  // The record without a date and the null are dropped without failing the page, and the text "3"
  // becomes the number 3.
  data = { records: [{ id: 1, date: '2027-01-01' }, { id: 2 }, null], pages: '3' }
  const page = await querySuckRecordDetailV2({ ...range, snoList: [] })
  expect(page.data).toEqual({ records: [{ id: 1, date: '2027-01-01' }], pages: 3 })
  expect(sent()).toEqual(['detail', { query: { snoList: [], ...range }, size: 10, current: 1 }])

  await querySuckRecordAggDataV2({ ...range, snoList: ['A', 'B'], unitType: 'MONTHS' })
  // Comparing the parsed query makes the order of its parameters and the escaping of the comma
  // irrelevant.
  expect(Object.fromEntries(new URLSearchParams(sent()[0].split('?')[1]))).toEqual({
    snoList: 'A,B',
    startTime: '1',
    endTime: '2',
    attrs: '',
    aggregatorType: 'SUM',
    unitType: 'MONTHS',
    fillMissingDays: 'false',
  })
})

test('reads the list of pumps; any other answer is a failure', async () => {
  data = [{ sno: 'A', synced: 1 }, { name: 'without a number' }]
  expect((await fetchSuckDevices()).data).toEqual([{ sno: 'A', name: '', synced: true, bound: false }])
  // Null must not pass for an empty list, or a bad answer would look like a user without pumps.
  data = null
  expect((await fetchSuckDevices()).success).toBe(false)
})
