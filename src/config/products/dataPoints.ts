import type { DataPointDefinition, TextTable } from './types'

/**
 * A data point in a line: its label and its kind. Kinds are "bool", "binary", "enum" with the value names, and the
 * uint types with their range; "+1" adds to a shown value, "read-only" marks what is only reported.
 */
type PointLine = readonly [label: string, kind: string]
export type PointLines = Record<string, PointLine>

function definition(id: number, name: string, [label, kind]: PointLine): DataPointDefinition {
  const [type, ...words] = kind.replace(' read-only', '').split(' ')
  const point: DataPointDefinition = {
    id,
    name,
    display_name: label,
    type: kind.endsWith('read-only') ? 'status_readonly' : 'status_writable',
    data_type: type as DataPointDefinition['data_type'],
  }
  if (type === 'enum') point.enum = words
  if (type.startsWith('uint')) {
    const [min, max] = words[0].split('-').map(Number)
    point.uint_spec = { min, max, ratio: 1, addition: Number(words[1] ?? 0) }
  }
  return point
}

/** A function, since most products of the table are never used: their data points needn't be built. */
export type Points = () => DataPointDefinition[]

/**
 * The data points with these names, numbered from 0 in this order. "34:accessory" gives this one the number 34, and the
 * next one 35.
 */
export function pickPoints(lines: PointLines, names: string): Points {
  return () => {
    let next = 0
    return names
      .trim()
      .split(/\s+/)
      .map((entry) => {
        const [name, id] = entry.split(':').reverse()
        next = id ? Number(id) : next
        return definition(next++, name, lines[name])
      })
  }
}

/** The texts of data points: the label of each, and a label for every value of a switch or an enumeration. */
export function pointTexts(points: DataPointDefinition[]): TextTable {
  const texts: TextTable = {}
  for (const { name, display_name, data_type, enum: names } of points) {
    texts[`DP-${name}`] = display_name
    const values = data_type === 'bool' ? ['否', '是'] : (names ?? [])
    for (const [value, label] of values.entries()) texts[`DP-${name}@${value}`] = label
  }
  return texts
}

/** The labels of a family of programmes, such as "sxh_mode1" to "sxh_mode6". */
export const programmeTexts = (family: string, label: string): TextTable =>
  Object.fromEntries([1, 2, 3, 4, 5, 6].map((i) => [`DP-${family}${i}`, `${label}${i}`]))
