import { filled, flag, listOf, or, type ReadAs, record, text } from '../request/readers'

type Values = Record<string, any>

const attribute = record({ name: filled }, { data_type: text, enum: listOf(or(text, '')) })

/** How the device SDK describes the data points of a product; only the first entity counts. */
export const dataPointConfig = record({ entities: listOf(record({ attrs: listOf(attribute) })) })
export type SdkDataPointConfig = ReadAs<typeof dataPointConfig>

/** Whether a switch is on; the cloud also sends "0" and "false". */
export const isOn = (value: unknown) => flag(value) ?? Boolean(value)

const bytesOf = (text: string) => (text.match(/../g) ?? []).map((digits) => Number.parseInt(digits, 16))

/** The cloud sends some values as text. Returns them as the appliance itself reports them. */
export function coerceValues(values: Values, config?: SdkDataPointConfig): Values {
  const attrs = new Map(config?.entities[0]?.attrs.map((attr) => [attr.name, attr]))
  const coerced = Object.entries(values).map(([name, value]) => {
    const { data_type = '', enum: names = [] } = attrs.get(name) ?? {}
    const isText = typeof value === 'string'
    if (data_type === 'bool') return [name, isOn(value)]
    if (data_type === 'enum' && isText) return [name, Math.max(0, names.indexOf(value))]
    if (data_type.includes('uint')) return [name, Number.parseFloat(value)]
    if (data_type === 'binary' && isText) return [name, bytesOf(value)]
    return [name, value]
  })
  return Object.fromEntries(coerced)
}

/**
 * Whether a command only switches things off: it must not be delayed. Switching off the password lock doesn't count.
 */
export const isStop = (command: Values) =>
  Object.entries(command).every(([name, value]) => value === false && name !== 'password_power')
