import { getTemplateConfig } from '@/config/templateConfig'
import { openApiRequest } from '../request/openApi'
import { filled, id, type ReadAs, readList, record, text } from '../request/readers'

export type FaqQuestion = ReadAs<typeof question>
const question = record({ question: filled }, { id, title: text, answer: text, parent: id })

/** The questions about a product ("product_key=…"), or those that belong to one of these ("parent_id=…"). */
export function getFAQ(lang: string, query: string) {
  const isProduct = query.includes('product_key')
  const path = isProduct
    ? `faq/v1/questions?${query}&package_code=${getTemplateConfig().packageCode ?? ''}&lang=${lang}`
    : `faq/v1/questions?lang=${lang}&${query}`
  return openApiRequest(path, { method: 'GET', notAppId: isProduct }).then(readList(question))
}

interface QuestionGroup extends FaqQuestion {
  questions: FaqQuestion[]
}

/** A product's groups with their questions. A group whose questions couldn't be loaded has none. */
export async function getQuestionGroups(productKey: string, lang: string) {
  const answer = await getFAQ(lang, `product_key=${encodeURIComponent(productKey)}`)
  const groups = (answer.success && answer.data ? answer.data : []).filter(
    (group) => group.title && group.id !== undefined,
  )
  const answers = await Promise.all(
    groups.map((group) => getFAQ(lang, `parent_id=${encodeURIComponent(group.id!)}`)),
  )
  const lists = answers.map(({ success, data }) => (success && data) || [])
  const data: QuestionGroup[] = groups.map((group) => ({
    ...group,
    questions: lists.filter((list) => list.every(({ parent }) => parent === group.id)).flat(),
  }))
  // A failure if no group's questions could be loaded: the headings alone would look as if there were none.
  const success = answer.success && (!answers.length || answers.some((one) => one.success))
  return { success, isStale: answer.isStale, data }
}
