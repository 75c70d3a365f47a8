/*
 * Checks that a yearly report gives the same figures as the monthly chart, the curve and the
 * records behind it, for accounts with different data. It only reads, so the data are never reset
 * between the requests.
 */
import assert from 'node:assert/strict'
import { after, test } from 'node:test'
import dayjs from 'dayjs'
import { accounts } from './accounts.ts'
import { startSandbox } from './server.ts'

const sandbox = await startSandbox()
after(() => sandbox.close())

async function ask(uid: string, path: string, data?: object) {
  const answer = await fetch(`${sandbox.address}/aep/tavemi/${path}`, {
    method: data ? 'POST' : 'GET',
    headers: { authorization: accounts(sandbox.world).open(uid).token },
    body: data && JSON.stringify({ appKey: '', version: '1.0', data }),
  })
  return (await answer.json()) as { code: number; data: any }
}
const added = (values: number[]) => values.reduce((sum, value) => sum + value, 0)

test('the report of a year, its charts and the list of records agree', async () => {
  const startTime = dayjs('2025-01-01').valueOf()
  // The end is the last millisecond of 2025, so a record at midnight on New Year's Day stays out.
  const range = { startTime, endTime: dayjs('2026-01-01').valueOf() - 1 }
  const report = async (uid: string) => {
    // The list of reports has to answer 200 for everybody, even for the account whose report of
    // 2025 is refused below.
    assert.equal((await ask(uid, 'app/suckAnnualReport')).code, 200)
    return ask(uid, 'app/suckAnnualReport/2025')
  }
  const { data: mother } = await report('1001')

  const query = `sno=111&startTime=${startTime}&endTime=${range.endTime}&aggregatorType=YEAR_REPORT`
  const months = (await ask('1001', `appdataSata/aggData?${query}`)).data
  assert.deepEqual([months.length, months[0].date], [12, '2025-01'])
  const sums: number[] = months.map(({ data }: any) => data.sum)
  assert.equal(added(sums), mother.totalMilkVolume)
  // The report praises a rising curve, so the amounts have to rise.
  assert.deepEqual(
    sums,
    sums.toSorted((a, b) => a - b),
  )

  const curve = (await ask('1001', 'app/suckWeeklyReport/ppCurve', range)).data
  // Makes sure that there is something to add up, as two zeros would agree as well.
  assert.ok(mother.ppMilkCount > 0)
  assert.equal(added(curve.map(({ totalMilkAmount }: any) => totalMilkAmount)), mother.ppMilkRaise)

  const { data: neighbour } = await report('1008')
  // No `ppMilkCount` but a large total: a report needn't have both.
  assert.deepEqual([neighbour.ppMilkCount, neighbour.totalMilkCount > 1000], [0, true])
  // An account without a report gets a code of its own instead of an empty report.
  assert.equal((await report('1002')).code, 602)
})
