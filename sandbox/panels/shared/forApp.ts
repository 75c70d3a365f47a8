import type { Values } from '../members.ts'
import { POURED, temperatureState } from './heaters.ts'

type Doing = 'ready' | 'working' | 'done'

/** Its card on the home shows what an appliance does. One that hasn't told yet keeps the product's picture. */
export const cardOf = (does: (data: Values) => Doing, pictures: Partial<Record<Doing | 'off', string>>) => ({
  getStateIcon({ deviceData: { data = {} } }: { deviceData: { data?: Values } }) {
    if (data.switch === undefined) return undefined
    return pictures[data.switch ? does(data) : 'off']
  },
})

/** Water that isn't as warm as asked is on its way to the bottle, too. */
export function makerDoes({ water_output, boiling, output_process, work_state }: Values): Doing {
  if (water_output || boiling || temperatureState(work_state) !== 'keeping') return 'working'
  return Number(output_process) === POURED ? 'done' : 'ready'
}

export const warmerDoes = ({ work_state }: Values): Doing =>
  temperatureState(work_state) === 'keeping' ? 'done' : 'working'

/** Clean bottles are kept dry until somebody takes them. */
export const steriliserDoes = ({ status }: Values): Doing =>
  (['ready', 'working', 'done'] as const)[Number(status)] ?? 'ready'
