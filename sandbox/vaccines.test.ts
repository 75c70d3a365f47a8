/*
 * Follows a baby's vaccination plan through HTTP requests: a paid vaccine is added, the birthday
 * corrected and doses deleted. The steps build on each other, as `before` is the plan that later
 * answers are compared with, and the data aren't reset in between.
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

const ask = requestsBelow(sandbox, 'tavemi/app/')

test('a baby’s vaccination plan follows the birthday, takes each paid dose once, and only its parent changes it', async () => {
  const [{ id: babyId }] = babies(sandbox.world).of(MOTHER)
  const records = async () => {
    const { data } = await ask(MOTHER, 'GET', `vaccine/records?babyId=${babyId}`)
    return data.flatMap((stage: any) => stage.records)
  }
  const options = async () => {
    const { data } = await ask(MOTHER, 'GET', `vaccine/listPaidVaccines?babyId=${babyId}`)
    return data.flatMap((stage: any) => stage.vaccines)
  }
  const before = await records()
  assert.ok(before.some((one: any) => one.status === 1) && before.some((one: any) => one.status === 0))

  const [{ vaccineInfoId }] = await options()
  const add = () =>
    ask(MOTHER, 'POST', 'vaccine/addPaidVaccines', { babyId, vaccineInfoIds: [vaccineInfoId] })
  // The second request repeats the first and must be refused, so a paid vaccine can't enter the
  // plan twice.
  assert.deepEqual([(await add()).code, (await add()).code], [200, 400])
  // A vaccine that was added stays among the options, only marked.
  assert.equal((await options())[0].added, true)
  const paid = (await records()).find((one: any) => one.vaccineType === 2)

  const { birthday } = babies(sandbox.world).of(MOTHER)[0]
  const corrected = dayjs(birthday).add(3, 'day').format('YYYY-MM-DD')
  await ask(MOTHER, 'PUT', `baby/${babyId}`, { birthday: corrected })
  // Finds the dose by its id, so ids have to survive a change of the birthday. Its date must move
  // by the same three days.
  const moved = (await records()).find((one: any) => one.id === before[0].id)
  assert.equal(dayjs(moved.recommendedDate).diff(before[0].recommendedDate, 'day'), 3)

  const remove = (uid: string, { id }: { id: number }) =>
    ask(uid, 'POST', `vaccine/record/delete?recordId=${id}`)
  // The father is refused, then the mother for a dose of the original plan; only the paid one can
  // go.
  assert.deepEqual(
    [await remove(FATHER, paid), await remove(MOTHER, before[0]), await remove(MOTHER, paid)].map(
      ({ code }) => code,
    ),
    [403, 403, 200],
  )
})
