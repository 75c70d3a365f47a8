/*
 * Checks a baby's growth records over HTTP: the overview, the curve and the paged list are all
 * read back from the same three weights. Both tests share one sandbox without a reset, and the
 * first deletes the baby it added.
 */
import assert from 'node:assert/strict'
import { after, test } from 'node:test'
import dayjs from 'dayjs'
import { babies } from './resources/babies.ts'
import { startSandbox } from './server.ts'
import { requestsBelow } from './testRequests.ts'

const sandbox = await startSandbox()
after(() => sandbox.close())

const MOTHER = '1001'
const FATHER = '1002'

const ask = requestsBelow(sandbox, 'tavemi/app/baby/')

test('a baby’s figures and curve come from its measurements, which only its parent changes and which are deleted with it', async () => {
  const birthday = '2026-01-10 08:00:00'
  await ask(MOTHER, 'POST', 'add', { name: '安安', avatar: '', gender: 1, birthday })
  // The family already has babies, so the new one is taken from the end of the list.
  const { id: babyId } = babies(sandbox.world).of(MOTHER).at(-1)!
  const add = (measureDate: string, weight: number, uid = MOTHER) =>
    ask(uid, 'POST', 'growth/record/add', { babyId, measureDate, weight, height: 50, headCircumference: 34 })
  const read = async (what: string) =>
    (await ask(MOTHER, 'GET', `growth/${what}?babyId=${babyId}&type=1`)).data
  assert.deepEqual(await read('overview'), {
    currentValue: null,
    monthGrowth: null,
    lastMonthGrowth: null,
    growthTrend: 'unknown',
  })
  // Added in another order than measured.
  for (const [day, weight] of [
    ['2026-03-10', 5.4],
    ['2026-01-10', 3.4],
    ['2026-02-10', 4.5],
  ] as const) {
    await add(day, weight)
  }
  // Differences follow the measuring dates: 5.4 - 4.5 = 0.9 and 4.5 - 3.4 = 1.1. In floating point
  // the first is slightly more than 0.9, so the comparison holds only for a rounded figure.
  assert.deepEqual(await read('overview'), {
    currentValue: 5.4,
    monthGrowth: 0.9,
    lastMonthGrowth: 1.1,
    growthTrend: 'steady',
  })
  const { babyData } = await read('curve')
  assert.deepEqual(babyData.at(-1).value, 5.4)
  // The birthday is at 08:00 and the measurement has only a date, so the age may differ a little
  // from 2 months.
  assert.ok(Math.abs(babyData.at(-1).ageMonth - 2) < 0.05)

  const list = async () =>
    (await ask(MOTHER, 'POST', 'growth/record/list', { babyId, currentPage: 1, pageSize: 2 })).data
  const { records, pages } = await list()
  // Three records at two a page make two pages, with the latest measurement first.
  assert.deepEqual([records[0].measureDate, records.length, pages], ['2026-03-10', 2, 2])
  assert.equal((await add('2026-04-10', 6, FATHER)).code, 403)
  assert.equal((await ask(FATHER, 'POST', `growth/record/delete?id=${records[0].id}`)).code, 403)

  await ask(MOTHER, 'DELETE', `${babyId}`)
  // Even the parent is refused now, because the record went with the baby.
  assert.equal((await ask(MOTHER, 'POST', `growth/record/delete?id=${records[0].id}`)).code, 403)
})

test('a family has a baby that grows, and one that is still expected', async () => {
  const [born, expected] = babies(sandbox.world).of(MOTHER)
  const { data } = await ask(MOTHER, 'POST', 'growth/record/list', {
    babyId: born.id,
    currentPage: 1,
    pageSize: 10,
  })
  assert.ok(data.total > 2)
  assert.ok(dayjs(expected.birthday).valueOf() > sandbox.world.now())
})
