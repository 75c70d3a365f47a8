/*
 * Supplies option lists, their labels and the text formats for a form about formula. The lists
 * hold text keys, which are translated only when a label is asked for, so a later change of locale
 * takes effect. The label getters share one lookup that falls back to a prompt.
 */
import dayjs from 'dayjs'
import { type TextKey, translate } from '@/config/i18n/translate'

interface Option {
  value: number
  /** Text key. */
  label: TextKey
}

/**
 * Values follow the order of the labels: with `first` 0, '德国' at index 4 gets 4. Inserting a label
 * shifts the values of those after it.
 */
const numberedOptions = (labels: TextKey[], first: number): Option[] =>
  labels.map((label, index) => ({ value: first + index, label }))

export const FORMULA_ORIGIN_OPTIONS = numberedOptions(
  [
    '中国大陆',
    '新西兰',
    '澳大利亚',
    '荷兰',
    '德国',
    '爱尔兰',
    '丹麦',
    '法国',
    '美国',
    '瑞士',
    '日本',
    '英国',
    '中国香港',
    '其他/不确定',
  ],
  0,
)
/**
 * All four stages share one key; the value fills the gap, so 2 reads "2段".
 */
export const FORMULA_STAGE_OPTIONS = numberedOptions(Array<TextKey>(4).fill('{{stage}}段'), 1)
export const FEED_TYPE_OPTIONS = numberedOptions(['奶粉', '混合', '母乳'], 1)
/** Without "breast milk": the form is about formula. */
export const CURRENT_FEED_TYPE_OPTIONS = FEED_TYPE_OPTIONS.slice(0, 2)

/** Options with translated labels. */
export const translatedOptions = (options: Option[]) =>
  options.map(({ value, label }) => ({ value, label: translate(label, { stage: value }) }))

/**
 * The strict comparison keeps 0 a real choice, while null and undefined match no option.
 */
const labelIn = (options: Option[]) => (value?: number | null) =>
  translatedOptions(options).find((option) => option.value === value)?.label ?? translate('请选择')

export const getOriginLabel = labelIn(FORMULA_ORIGIN_OPTIONS)
export const getStageLabel = labelIn(FORMULA_STAGE_OPTIONS)
export const getFeedTypeLabel = labelIn(FEED_TYPE_OPTIONS)

export const formatCanCount = (count?: number) => (count === undefined ? '--' : String(count))
/** An amount in whole yuan, such as "¥350". */
export const formatMoney = (amount?: number) => (amount === undefined ? '--' : `¥${Math.round(amount)}`)

export const formatDateForApi = (date: Date) => dayjs(date).format('YYYY-MM-DD HH:mm:ss')

/** Midnight of a day such as "2024.03.05"; undefined if there is no such day. */
export function parseDateLabel(text = '') {
  // With too few numbers, as in "2024.05", the rest are undefined; the date is then invalid and
  // fails the comparison below.
  const [year, month, day] = (text.match(/\d+/g) ?? []).map(Number)
  // `Date` rolls impossible days over: "2024.02.30" becomes 1 March, whose month and day differ
  // from the input.
  const date = new Date(year, month - 1, day)
  return date.getMonth() === month - 1 && date.getDate() === day ? date : undefined
}
