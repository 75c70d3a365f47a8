/*
 * Checks how a product's groups are joined with their questions when some of the lookups fail,
 * with a request stub that answers by path.
 */
import { openApiRequest } from '../request/openApi'
import { getQuestionGroups } from './help'

jest.mock('../request/openApi')

test.each([
  ['one group’s questions are lost', ['2'], true, [['Q1'], []]],
  ['the questions of all groups are lost', ['1', '2'], false, [[], []]],
])('%s', async (_name, lost, success, questions) => {
  const groups = [1, 2].map((id) => ({ id, title: `Group ${id}`, question: 'What?' }))
  jest.mocked(openApiRequest).mockImplementation(async (path) => {
    // Without a `parent_id` the path asks for the groups themselves. Otherwise its digit decides
    // whether that group's questions arrive or are lost.
    const parent = /parent_id=(\d)/.exec(path)?.[1]
    if (!parent) return { success: true, data: groups } as never
    if (lost.includes(parent)) return { success: false } as never
    return { success: true, data: [{ id: 9, question: `Q${parent}`, parent: Number(parent) }] } as never
  })
  const answer = await getQuestionGroups('pk', 'en')
  expect(answer.success).toBe(success)
  expect(answer.data.map((group) => group.questions.map(({ question }) => question))).toEqual(questions)
})
