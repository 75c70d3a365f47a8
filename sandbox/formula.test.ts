/*
 * Checks the formula archive of a baby over HTTP against a sandbox of its own. The baby is put
 * straight into the world, and two overlapping concerns are then followed through the same two
 * stages: the figures derived from dates and prices, and who may touch them. Steps build on each
 * other, so their order matters.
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

const askAs = requestsBelow(sandbox, 'tavemi/app/babyFormulaArchive')
const ask = (method: string, path: string, data?: object, uid = MOTHER) => askAs(uid, method, path, data)

test('cans, costs and progress follow from a baby’s formulas, which nobody else sees', async () => {
  // Counts back from the sandbox's clock, not the real one, so that the stages have the same
  // length on every run.
  const ago = (days: number) => dayjs(sandbox.world.now()).subtract(days, 'day').format('YYYY-MM-DD HH:mm:ss')
  const { id: babyId } = babies(sandbox.world).add(MOTHER, { name: '安安', birthday: ago(100) })
  const add = (formulaType: string, days: number, uid?: string) =>
    ask(
      'POST',
      '',
      {
        babyId,
        formulaOrigin: '荷兰',
        formulaBrand: '牧场',
        formulaType,
        formulaStage: 1,
        image: '',
        stageStartTime: ago(days),
        singleCanPrice: 100.5,
        currentFeedType: 1,
        nextFeedType: 1,
      },
      uid,
    )
  const list = async () => (await ask('GET', `/${babyId}`)).data
  const detail = async (id: number) => (await ask('GET', `/${babyId}/detail?archiveId=${id}`)).data

  // Added in another order than the baby drank them.
  await add('二', 14)
  await add('一', 49)
  const [first, second] = await list()
  assert.deepEqual(
    [first.formulaType, first.progressPercent, first.endDateLabel],
    ['一', 100, second.startDateLabel],
  )
  assert.ok(second.progressPercent > 0 && second.progressPercent < 100)
  // The first stage lasts 49 - 14 = 35 days and takes 5 cans: 5 × 100.5 = 502.5. The total covers
  // both stages, so 2 cans of the second add 201.
  assert.deepEqual(await detail(first.id), {
    summary: { canCount: 5, costAmount: 502.5 },
    totalCostAmount: 703.5,
  })

  // A count entered by hand replaces the derived one: 3 × 100.5 + 201 = 502.5, seen here from the
  // second stage.
  await ask('PUT', `/${first.id}/canCount`, { manualCanCount: 3 })
  assert.equal((await detail(second.id)).totalCostAmount, 502.5)
  // This stage would end a day before it starts.
  const dates = { stageStartTime: ago(14), stageEndTime: ago(15) }
  assert.equal((await ask('PUT', `/${second.id}`, dates)).code, 504)
  assert.deepEqual(
    await list(),
    [first, second].map((stage) => ({ ...stage, ...(stage === first && { manualCanCount: 3 }) })),
  )

  for (const answer of [await add('三', 1, FATHER), await ask('DELETE', `/${first.id}`, undefined, FATHER)])
    assert.equal(answer.code, 403)
  // Only the second stage is left afterwards, so the refused 三 was not stored either.
  await ask('DELETE', `/${first.id}`)
  assert.deepEqual(
    (await list()).map(({ id }: { id: number }) => id),
    [second.id],
  )
})
