import dayjs from 'dayjs'
import type { StateItem, StateWidgetRecord } from './types'

type Comparison = (a: Comparable, b: Comparable) => boolean
type Comparable = number | string | undefined

const isEqual: Comparison = (a, b) => a === b
/** False for an unknown value: otherwise a switch in an unknown state would show as off. */
const differs: Comparison = (a, b) => a !== undefined && a !== b

/** The operators that a product's record can use. They are looked up by name: no code from the record ever runs. */
const COMPARISONS: Record<string, Comparison | undefined> = {
  '=': isEqual,
  '==': isEqual,
  '===': isEqual,
  '!=': differs,
  '!==': differs,
  '<>': differs,
  '>': (a, b) => a !== undefined && b !== undefined && a > b,
  '>=': (a, b) => a !== undefined && b !== undefined && a >= b,
  '<': (a, b) => a !== undefined && b !== undefined && a < b,
  '<=': (a, b) => a !== undefined && b !== undefined && a <= b,
}

/** Product records treat "1", 1 and true as the same value. */
function comparable(value: unknown): Comparable {
  if (value === undefined || value === null || value === '') return undefined
  if (value === 'true') return 1
  if (value === 'false') return 0
  return Number.isNaN(Number(value)) ? String(value) : Number(value)
}

/** Every condition must hold; one that can't be read doesn't count, and without any nothing matches. */
const matches =
  (value: unknown) =>
  ({ conditions = [] }: NonNullable<StateItem['content']>[number]) =>
    conditions.length > 0 &&
    conditions.every(({ opt = '', value: wanted }) => {
      const compare = Object.hasOwn(COMPARISONS, opt) ? COMPARISONS[opt] : undefined
      return !compare || compare(comparable(value), comparable(wanted))
    })

/**
 * The caption, text and picture that a card shows for the latest value of a data point; `text` translates the product's
 * text keys.
 */
export function stateDisplay(
  { title, content = [], type, icon, offlineIcon }: StateWidgetRecord,
  value: unknown,
  isOnline: boolean,
  text: (key: string) => string,
) {
  const shown = (value || 0) as string | number | true
  const face = content.find(matches(value))
  const isDate = face?.formatTitle?.type === 'Date'
  const ownText = face
    ? face.text && (face.text === '{value}' ? shown : text(face.text))
    : (type === 'Number' || type === 'Enumeration') && shown
  const hasText = ownText !== undefined && ownText !== false && ownText !== ''
  return {
    caption: isDate ? dayjs().format('HH:mm') : title?.text && text(title.text),
    text: hasText ? ownText : undefined,
    image: face?.image ?? (hasText ? undefined : isOnline ? icon : offlineIcon),
  }
}
