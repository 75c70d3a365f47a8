import { compareStructural } from 'mobx'
import type { DeviceIdentity, SdkResult } from '@/services/device/types'
import { SOUNDS_AND_LIGHTS } from '@/services/device/work'
import { isThirdCloud } from '@/services/products/abilities'
import { getItemForPk } from '@/services/products/productService'

type Values = Record<string, any>

/** A command whose values are shown though the device has not told them yet. */
export interface PendingCommand {
  /** What neither a report has told nor a later command has changed. */
  data: Values
  /** The names of those for which the device has told something else since. */
  denied: Set<string>
  timeoutHandle?: ReturnType<typeof setTimeout>
  /** Ends as a failure when the device takes too long to answer. */
  timedOut: Promise<SdkResult>
}

/** In seconds; products may give their own. */
const LONGEST_ANSWER = 10

/** Devices that sleep, and those behind another maker's cloud, may take as long as they like. */
function longestAnswer({ productKey }: DeviceIdentity) {
  const product = getItemForPk(productKey)
  if (product?.isLowPower || isThirdCloud(product)) return undefined
  return Number(product?.timeoutWaitForAck) || LONGEST_ANSWER
}

export function pendingCommand(device: DeviceIdentity, data: Values): PendingCommand {
  const seconds = longestAnswer(device)
  const command: PendingCommand = { data: { ...data }, denied: new Set(), timedOut: new Promise(() => {}) }
  if (seconds) {
    command.timedOut = new Promise((resolve) => {
      command.timeoutHandle = setTimeout(() => resolve({ success: false }), seconds * 1000)
    })
  }
  return command
}

/** A value that a report tells answers the command that asked for it, and those before. */
export function answered(commands: PendingCommand[], report: Values) {
  for (const [name, value] of Object.entries(report)) {
    const asking = commands.filter(({ data }) => name in data)
    const answer = asking.findIndex(({ data }) => compareStructural(data[name], value))
    for (const { data } of asking.splice(0, answer + 1)) delete data[name]
    for (const { denied } of asking) denied.add(name)
  }
  return commands.filter(isOpen)
}

const isOpen = ({ data }: PendingCommand) => Object.keys(data).length > 0

/**
 * Whether a value shows before the appliance has reported it. A pump or heater that is switched off shows as running
 * until it has reported that it has stopped.
 */
const isShownAtOnce = ([name, value]: [string, unknown]) =>
  value !== false || SOUNDS_AND_LIGHTS.includes(name)

/**
 * Reported values and pending commands after the appliance has acknowledged `command`: what that asked for counts as
 * reported, unless a report has said otherwise.
 */
export function accepted(link: { told: Values; commands: PendingCommand[] }, command: PendingCommand) {
  const { data, denied } = command
  for (const { data: earlier } of link.commands.slice(0, link.commands.indexOf(command))) {
    for (const name of Object.keys(data)) delete earlier[name]
  }
  const certain = Object.entries(data).filter((entry) => isShownAtOnce(entry) && !denied.has(entry[0]))
  return { told: { ...link.told, ...Object.fromEntries(certain) }, commands: link.commands.filter(isOpen) }
}

export function withCommands(told: Values, commands: PendingCommand[]): Values {
  const asked = commands.flatMap(({ data }) => Object.entries(data).filter(isShownAtOnce))
  return { ...told, ...Object.fromEntries(asked) }
}
