import { compareStructural } from 'mobx'
import { SOUNDS_AND_LIGHTS } from '@/services/device/work'

type Values = Record<string, any>

interface Command {
  order: number
  data: Values
  isOver: boolean
}

const hasStarted = (data: Values) =>
  Object.entries(data).some(([name, value]) => value === true && !SOUNDS_AND_LIGHTS.includes(name))

/**
 * Commands are sent at once, by Bluetooth or through the cloud: a slow one may arrive after a later one and undo it.
 * Then the later one's values have to be sent again.
 */
export class CommandOrder {
  #count = 0
  /** The latest command for each data point. */
  readonly #latest = new Map<string, Command>()

  begin(data: Values): Command {
    const command = { order: ++this.#count, data, isOver: false }
    for (const name of Object.keys(data)) this.#latest.set(name, command)
    return command
  }

  /** Whether a later command has switched something off: sending this one now might switch the appliance on again. */
  isRevoked = ({ order }: Command) =>
    [...this.#latest].some(([name, latest]) => latest.order > order && latest.data[name] === false)

  /**
   * To be called once a command has been sent, or has failed. Returns the values of later commands that must be sent
   * again, given the appliance's `known` values: never a start, nor a value that was since changed on the appliance
   * itself.
   */
  end(ended: Command, known: Values = {}): Values {
    ended.isOver = true
    const later = [...this.#latest].filter(([, { order, isOver }]) => isOver && order > ended.order)
    const laterValues = later.map(([name, { data }]) => [name, data[name]] as const)
    const isDue = ([name, wanted]: readonly [string, unknown]) =>
      (wanted === false && hasStarted(ended.data)) ||
      (wanted !== true &&
        name in ended.data &&
        [wanted, ended.data[name]].some((value) => compareStructural(value, known[name])))
    return Object.fromEntries(laterValues.filter(isDue))
  }
}
