import type { Points, Value } from './points.ts'

/** Something an appliance has done, as the cloud keeps it for the user's records. */
export type FinishedTask =
  | { kind: 'pumping'; seconds: number; left: number; right: number }
  | { kind: 'brewing'; millilitres: number; temperature: number }

/** An appliance's data points, with whatever else its simulation has to remember. */
export interface State {
  points: Points
  memory: Record<string, number>
  done: (task: FinishedTask) => void
}

/** Simulates one kind of appliance. `react` and `second` change the state in place. */
export interface Behaviour {
  /** Called after new values were set, by a command, a button or a test. */
  react(state: State, changed: Points): void
  /** Called for each second on the appliance's clock. */
  second(state: State): void
  /** The appliance's own buttons, with the values that each sets. */
  buttons: Record<string, (points: Points) => Points>
}

export const isOn = (points: Points, name: string) => points[name] === true
export const amount = (points: Points, name: string) => Number(points[name] ?? 0)

/** Sets a data point where the model has it. */
export function put(points: Points, name: string, value: Value) {
  if (name in points) points[name] = value
}

export const toggle = (name: string) => (points: Points) => ({ [name]: !isOn(points, name) })
