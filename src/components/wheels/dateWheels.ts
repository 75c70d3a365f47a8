import dayjs from 'dayjs'
import type { Selection } from './WheelColumns'

export type Columns = (date: Selection) => string[][]

const digits = (first: number, last: number) =>
  Array.from({ length: Math.max(0, last - first + 1) }, (_, i) => String(first + i).padStart(2, '0'))

/** Wheels for year, month and day that hold the local days from one date to another. */
export const dayWheels =
  (first: Date, last: Date): Columns =>
  ([year, month]) => {
    const isFirstYear = +year <= first.getFullYear()
    const isLastYear = +year >= last.getFullYear()
    const isFirstMonth = isFirstYear && +month === first.getMonth() + 1
    const isLastMonth = isLastYear && +month === last.getMonth() + 1
    return [
      digits(first.getFullYear(), last.getFullYear()),
      digits(isFirstYear ? first.getMonth() + 1 : 1, isLastYear ? last.getMonth() + 1 : 12),
      digits(
        isFirstMonth ? first.getDate() : 1,
        isLastMonth ? last.getDate() : new Date(+year, +month, 0).getDate(),
      ),
    ]
  }

/** Replaces a year, month or day that its wheel lacks by the nearest one there. */
export const withinWheels = (columns: Columns) => (date: Selection) => {
  const possible = date.map((part) => String(part).padStart(2, '0'))
  for (const column of [0, 1, 2]) {
    const values = columns(possible)[column]
    if (values.includes(possible[column])) continue
    possible[column] = possible[column] < values[0] ? values[0] : values[values.length - 1]
  }
  return possible
}

/** Today, as the wheels show it. */
export const today = () => dayjs().format('YYYY-MM-DD').split('-')
