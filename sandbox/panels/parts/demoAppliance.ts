/*
 * Simulates an appliance in memory, so that a panel can be used without a device. Commands and a
 * timer change one shared state object in place, and `onChange` tells the owner to render again
 * with props made from it.
 */
import { acceptedValues, kinds } from '../../appliances/kinds.ts'
import { startValues } from '../../appliances/points.ts'
import { CONNECTED, type Values } from '../members.ts'

export type Product = keyof typeof kinds

/** A simulated appliance for demos. */
export function demoAppliance(product: Product, onChange: () => void) {
  const kind = kinds[product]
  const state = { points: startValues(kind.points), memory: {}, done() {} }
  return {
    /** A panel's props, with this appliance in them. */
    within: <Props extends { device?: object }>(props: Props) => ({
      ...props,
      device: { ...props.device, wifiCapacity: { state: CONNECTED } },
      deviceData: { data: { ...state.points } as Values },
    }),
    command(values: Values) {
      const known = acceptedValues(kind, values)
      Object.assign(state.points, known)
      // The points already hold the new values here; `react` also gets the accepted ones
      // separately, to see what the command has set.
      kind.behaviour.react(state, known)
      onChange()
      return { success: true }
    },
    live() {
      const timer = setInterval(() => {
        kind.behaviour.second(state)
        onChange()
      }, 1000)
      return () => clearInterval(timer)
    },
  }
}
