import type { Selection } from './WheelSheet'

/** From one number to another, as texts of two digits at least. */
export const digits = (first: number, last: number) =>
  Array.from({ length: Math.max(0, last - first + 1) }, (_, i) => String(first + i).padStart(2, '0'))

export const daysOf = (year: string, month: string) => digits(1, new Date(+year, +month, 0).getDate())

/** A month or a day that its wheel lacks becomes the last one there. */
export const withinWheels = (columns: (date: Selection) => string[][]) => (date: Selection) => {
  const possible = date.map((part) => String(part).padStart(2, '0'))
  for (const column of [1, 2]) {
    const values = columns(possible)[column]
    if (values.length && !values.includes(possible[column])) possible[column] = values[values.length - 1]
  }
  return possible
}
