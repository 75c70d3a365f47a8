export type Value = boolean | number | readonly number[]
export type Points = Record<string, Value>

/** One data point of a model: which values it accepts, and the one that it starts with. */
interface PointSpec {
  type: 'bool' | 'enum' | 'uint8' | 'uint16' | 'uint32' | 'binary'
  start: Value
  min?: number
  max?: number
  /** Value names of an enumeration; the number of a value is its place. */
  names?: readonly string[]
  /** Reported by the appliance, never written from outside. */
  readOnly?: true
}

export type PointTable = Record<string, PointSpec>

export const flag = (start = false): PointSpec => ({ type: 'bool', start })

export const number = (start: number, min: number, max: number): PointSpec => ({
  type: max < 256 ? 'uint8' : max < 65536 ? 'uint16' : 'uint32',
  start,
  min,
  max,
})

export const oneOf = (...names: string[]): PointSpec => ({ type: 'enum', start: 0, names })

export const bytes = (...start: number[]): PointSpec => ({ type: 'binary', start })

export const readOnly = (spec: PointSpec): PointSpec => ({ ...spec, readOnly: true })

/** Several data points with the same specification. */
export const each = (names: string[], spec: PointSpec): PointTable =>
  Object.fromEntries(names.map((name) => [name, spec]))

export const startValues = (table: PointTable): Points =>
  Object.fromEntries(Object.entries(table).map(([name, spec]) => [name, spec.start]))

/** The value as the appliance stores it; undefined when it refuses it. */
export function acceptedValue(spec: PointSpec | undefined, value: unknown): Value | undefined {
  if (!spec || spec.readOnly) return undefined
  if (spec.type === 'bool') return value === true || value === 1
  if (spec.type === 'binary') {
    const list = typeof value === 'string' ? [...Buffer.from(value, 'hex')] : value
    return Array.isArray(list) && list.every((byte) => byte >= 0 && byte < 256) ? list : undefined
  }
  const given = spec.names?.includes(value as string) ? spec.names.indexOf(value as string) : value
  const max = spec.names ? spec.names.length - 1 : (spec.max ?? 0)
  return typeof given === 'number' && given >= (spec.min ?? 0) && given <= max ? given : undefined
}

/** The data-point configuration of a product in the form in which the device SDK gives it. */
export const pointConfig = (table: PointTable) => ({
  entities: [
    {
      attrs: Object.entries(table).map(([name, { type, names }]) => ({
        name,
        data_type: type,
        ...(names && { enum: names }),
      })),
    },
  ],
})

export const same = (a: Value | undefined, b: Value | undefined) =>
  a === b || (Array.isArray(a) && Array.isArray(b) && String(a) === String(b))
