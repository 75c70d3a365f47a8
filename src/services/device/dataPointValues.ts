import { filled, flag, listOf, or, type ReadAs, record, text } from '../request/readers'

type Values = Record<string, any>

const attribute = record({ name: filled }, { data_type: text, enum: listOf(or(text, '')) })

/** How the device SDK describes the data points of a product; only the first entity counts. */
export const dataPointConfig = record({ entities: listOf(record({ attrs: listOf(attribute) })) })
export type SdkDataPointConfig = ReadAs<typeof dataPointConfig>

/** Whether a switch is on; the cloud also sends "0" and "false". */
export const isOn = (value: unknown) => flag(value) ?? Boolean(value)

/**
 * Whether a command only switches things off: it must not be delayed. Switching off the password lock doesn't count.
 */
export const isStop = (command: Values) =>
  Object.entries(command).every(([name, value]) => value === false && name !== 'password_power')
