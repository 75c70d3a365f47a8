/*
 * Feeds prepared answers to the loader in place of the server, then compares how many feedings
 * come back, which pages were asked for and which failures were reported.
 */
import { aepRequest } from '../request/aepRequest'
import { fetchAllBabyFeedRecords } from './feeding'

jest.mock('../request/aepRequest', () => ({ aepRequest: jest.fn() }))

const filter = { babyId: 7, feedType: 1, snoList: [], startTime: 1, endTime: 2 }
/** A page of feedings with ids from `from` up to `to`. */
const page = (from: number, to: number, pages?: number) => ({
  success: true,
  data: {
    records: Array.from({ length: to - from }, (_, i) => ({
      id: from + i,
      reportTime: '2027-03-10 08:00:00',
    })),
    pages,
  },
})
const refused = { success: false, message: 'busy' }

// In the second row the pages hold ids 0 to 199 and 199 to 249. Feeding 199 has the same id and
// `reportTime` in both, so 200 + 51 records give 250.
test.each([
  ['every page of a long list', [page(0, 200, 3), page(200, 400, 3), page(400, 450, 3)], 450, []],
  ['each feeding once, even if a new one moves them down', [page(0, 200, 2), page(199, 250, 2)], 250, []],
  ['a list without a number of pages', [page(0, 0)], 0, []],
  ['the pages before a refused one, which is reported', [page(0, 200, 3), refused], 200, [[refused]]],
])('loading all feedings: %s', async (_name, answers, found, failures) => {
  const request = jest.mocked(aepRequest).mockReset()
  for (const answer of answers) request.mockResolvedValueOnce(answer as any)
  const failed = jest.fn()
  expect(await fetchAllBabyFeedRecords(filter, failed)).toHaveLength(found)
  // Page numbers must match the answers one for one, so a request after the last page or after a
  // refusal fails the test.
  expect(request.mock.calls.map(([, { body }]: any) => [body.currentPage, body.pageSize])).toEqual(
    answers.map((_, index) => [index + 1, 200]),
  )
  expect(failed.mock.calls).toEqual(failures)
})
