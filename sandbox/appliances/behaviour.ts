import type { Points, Value } from './points.ts'

/** Something an appliance has done, as the cloud keeps it for the user's records. */
export type Deed =
  | { kind: 'pumping'; seconds: number; left: number; right: number }
  | { kind: 'brewing'; millilitres: number; temperature: number }

/** What an appliance knows while it runs: its data points, and things that no data point tells. */
export interface State {
  points: Points
  memory: Record<string, number>
  done: (deed: Deed) => void
}

/** How one kind of appliance lives. Both functions change the state in place. */
export interface Behaviour {
  /** After new values have been set, by whatever way. */
  react(state: State, changed: Points): void
  /** One second of the appliance's own clock. */
  second(state: State): void
  /** The buttons on the appliance and what each sets. */
  buttons: Record<string, (points: Points) => Points>
}

export const isOn = (points: Points, name: string) => points[name] === true
export const amount = (points: Points, name: string) => Number(points[name] ?? 0)

/** Sets a data point where the model has it. */
export function put(points: Points, name: string, value: Value) {
  if (name in points) points[name] = value
}

export const toggle = (name: string) => (points: Points) => ({ [name]: !isOn(points, name) })
