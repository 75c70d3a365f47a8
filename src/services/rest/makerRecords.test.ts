/*
 * Runs the removal of brewing records against a replaced `fetch`. The replacement notes what was
 * sent in `sent` and takes its replies from `answers` in order. Both are emptied before each test,
 * so a test sets its replies before it calls the removal.
 */
import { globals } from '@/config/globals'
import { removeMilkBrewingMachineDetail } from './makerRecords'

const device = { mac: 'AABB', productKey: 'key', sno: 'SN1', did: 'did1' }
const range = { startTime: 1, endTime: 2 }

interface Sent {
  path: string
  method: string
  body: any
}
const sent: Sent[] = []
let answers: unknown[] = []

beforeEach(() => {
  sent.length = 0
  answers = []
  globals.token = 'token'
  window.fetch = jest.fn(async (url: any, { method, body }: any) => {
    const path = new URL(url).pathname + new URL(url).search
    sent.push({ path: path.replace(/^\/(aep|gateway)\//, ''), method, body: body && JSON.parse(body) })
    // Once `answers` is used up the reply is a success with empty data, which is enough for a
    // DELETE.
    const text = JSON.stringify({ code: 200, data: answers.shift() ?? {} })
    return { ok: true, status: 200, json: async () => JSON.parse(text), text: async () => text }
  }) as any
})

describe('removing brewing records', () => {
  const removals = () => sent.filter(({ method }) => method === 'DELETE')

  test('of all babies uses the time range', async () => {
    await removeMilkBrewingMachineDetail({ device, ...range })
    expect(sent).toEqual([{ method: 'DELETE', path: 'tavemi/appdataSata/foam/detail/SN1', body: range }])
  })

  // Looking up goes on until a page brings no new id: the known ids grow from 0 to 2 to 3, and the
  // empty third page ends it. Record 2 names no baby and still counts, and '7' matches 7 because
  // ids are compared as text.
  test('of one baby keeps those of the others', async () => {
    answers = [
      { records: [{ id: 1, babyId: 7 }, { id: 2 }] },
      { records: [{ id: 3, babyId: '7' }] },
      { records: [] },
    ]
    expect(await removeMilkBrewingMachineDetail({ device, ...range, babyId: 7 })).toMatchObject({
      success: true,
    })
    expect(sent.slice(0, 3).map(({ body }) => [body.current, body.query.babyId])).toEqual([
      [1, 7],
      [2, 7],
      [3, 7],
    ])
    expect(removals()).toEqual([
      {
        method: 'DELETE',
        path: 'tavemi/appdataSata/foam/detail/batch/SN1',
        body: { ...range, ids: [1, 2, 3] },
      },
    ])
  })

  // One unsuitable record, or a missing list, stops the removal before any DELETE is sent.
  test.each([
    ['the server does not filter', { records: [{ id: 1, babyId: 8 }] }],
    ['records have no ids', { records: [{ babyId: 7 }] }],
    ['the answer has no records', {}],
  ])('of one baby fails and removes nothing when %s', async (_name, page) => {
    answers = [page]
    expect(await removeMilkBrewingMachineDetail({ device, ...range, babyId: 7 })).toMatchObject({
      success: false,
    })
    expect(removals()).toEqual([])
  })
})
