type Values = Record<string, any>

/** How the device SDK describes the data points of a product; only the first entity counts. */
export interface SdkDataPointConfig {
  entities: { attrs: { name: string; data_type: string; enum?: string[] }[] }[]
}

const bytesOf = (text: string) => (text.match(/../g) ?? []).map((digits) => Number.parseInt(digits, 16))

/** The cloud writes some values as text; the app has them as the device itself reports them. */
export function coerceValues(values: Values, config?: SdkDataPointConfig): Values {
  const attrs = new Map(config?.entities[0]?.attrs.map((attr) => [attr.name, attr]))
  const coerced = Object.entries(values).map(([name, value]) => {
    const { data_type = '', enum: names = [] } = attrs.get(name) ?? {}
    const isText = typeof value === 'string'
    if (data_type === 'bool') return [name, Boolean(value)]
    if (data_type === 'enum' && isText) return [name, Math.max(0, names.indexOf(value))]
    if (data_type.includes('uint')) return [name, Number.parseFloat(value)]
    if (data_type === 'binary' && isText) return [name, bytesOf(value)]
    return [name, value]
  })
  return Object.fromEntries(coerced)
}
