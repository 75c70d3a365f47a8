import { compareStructural } from 'mobx'
import type { DeviceIdentity, SdkResult } from '@/services/device/types'
import { SOUNDS_AND_LIGHTS } from '@/services/device/work'
import { isThirdCloud } from '@/services/products/abilities'
import { getItemForPk } from '@/services/products/productService'

type Values = Record<string, any>

/** A command whose values the device hasn't reported yet. */
export interface PendingCommand {
  /** Its values, without those that were reported or changed by a later command. */
  data: Values
  /** Names of values for which the device has reported something else since. */
  denied: Set<string>
  timeoutHandle?: ReturnType<typeof setTimeout>
  /** Resolves to a failure when the device takes too long to answer. */
  timedOut: Promise<SdkResult>
}

/** In seconds; products may give their own. */
const ANSWER_TIMEOUT = 10

/** Undefined (no limit) for devices that sleep, and for those behind another maker's cloud. */
function longestAnswer({ productKey }: DeviceIdentity) {
  const product = getItemForPk(productKey)
  if (product?.isLowPower || isThirdCloud(product)) return undefined
  return Number(product?.timeoutWaitForAck) || ANSWER_TIMEOUT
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

/** Removes reported values from the command that asked for them and earlier ones; returns the commands that remain. */
export function withoutReported(commands: PendingCommand[], report: Values) {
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
export function withAcknowledged(
  link: { reported: Values; commands: PendingCommand[] },
  command: PendingCommand,
) {
  const { data, denied } = command
  for (const { data: earlier } of link.commands.slice(0, link.commands.indexOf(command))) {
    for (const name of Object.keys(data)) delete earlier[name]
  }
  const certain = Object.entries(data).filter((entry) => isShownAtOnce(entry) && !denied.has(entry[0]))
  return {
    reported: { ...link.reported, ...Object.fromEntries(certain) },
    commands: link.commands.filter(isOpen),
  }
}

export function withCommands(reported: Values, commands: PendingCommand[]): Values {
  const pending = commands.flatMap(({ data }) => Object.entries(data).filter(isShownAtOnce))
  return { ...reported, ...Object.fromEntries(pending) }
}
