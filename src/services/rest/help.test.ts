import { getQuestionGroups } from './help'

const mockAnswers: Record<string, unknown[] | undefined> = {}
jest.mock('../request/openApi', () => ({
  openApiRequest: async (path: string) => {
    const data = mockAnswers[/parent_id=\w+|product_key/.exec(path)?.[0] ?? '']
    return data ? { success: true, status: 200, data } : { success: false, data: {} }
  },
}))

const of = (parent: number, question = `of ${parent}`) => ({ id: 9, parent, question })

test('questions stand in the group that they name, whatever their list was asked for', async () => {
  Object.assign(mockAnswers, {
    product_key: [1, 2, 3, 4, 5].map((id) => ({ id, question: 'q', title: id === 5 ? '' : `group ${id}` })),
    'parent_id=1': [of(2)],
    'parent_id=2': [of(1), of(1, '')],
    'parent_id=3': [of(3), of(4)],
    'parent_id=5': [of(1, 'never asked for')],
  })
  const { success, data } = await getQuestionGroups('pump', 'en')
  expect(success).toBe(true)
  expect(data.map(({ title, questions }) => [title, questions.map(({ question }) => question)])).toEqual([
    ['group 1', ['of 1']],
    ['group 2', ['of 2']],
    ['group 3', []],
    ['group 4', []],
  ])
  delete mockAnswers.product_key
  expect((await getQuestionGroups('pump', 'en')).success).toBe(false)
})
