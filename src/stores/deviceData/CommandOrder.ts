import { compareStructural } from 'mobx'

type Values = Record<string, any>

interface Command {
  /** Counts up with each. */
  order: number
  data: Values
  isOver: boolean
}

/**
 * Commands to an appliance leave at once, by ways of different speed: a slow one may arrive after a later one. Then the
 * later wish has to be said again.
 */
export class CommandOrder {
  #count = 0
  /** By data point, the latest command that has named it. */
  readonly #latest = new Map<string, Command>()

  begin(data: Values): Command {
    const command = { order: ++this.#count, data, isOver: false }
    for (const name of Object.keys(data)) this.#latest.set(name, command)
    return command
  }

  /** Whether something was switched off since. Any command may switch an appliance on again. */
  isRevoked = ({ order }: Command) =>
    [...this.#latest].some(([name, latest]) => latest.order > order && latest.data[name] === false)

  /**
   * Ends a command, and answers what has to be said again, given what is known of the appliance. That is never a start,
   * nor a value that somebody has changed by hand since.
   */
  end(ended: Command, known: Values = {}): Values {
    ended.isOver = true
    const later = [...this.#latest].filter(([, { order, isOver }]) => isOver && order > ended.order)
    const wishes = later.map(([name, { data }]) => [name, data[name]] as const)
    const isDue = ([name, wish]: readonly [string, unknown]) =>
      // Any command may have switched an appliance on again.
      wish === false ||
      (wish !== true &&
        name in ended.data &&
        [wish, ended.data[name]].some((value) => compareStructural(value, known[name])))
    return Object.fromEntries(wishes.filter(isDue))
  }
}
