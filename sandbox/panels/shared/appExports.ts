import type { Values } from '../members.ts'
import { POURED, temperatureState } from './heaters.ts'

type Doing = 'ready' | 'working' | 'done'

/** The picture on the appliance's card, by what it does; until its state is known, the product's own is shown. */
export const cardOf = (does: (data: Values) => Doing, pictures: Partial<Record<Doing | 'off', string>>) => ({
  getStateIcon({ deviceData: { data = {} } }: { deviceData: { data?: Values } }) {
    if (data.switch === undefined) return undefined
    return pictures[data.switch ? does(data) : 'off']
  },
})

/** Heating and cooling the water is work, too. */
export function makerDoes({ water_output, boiling, output_process, work_state }: Values): Doing {
  if (water_output || boiling || temperatureState(work_state) !== 'keeping') return 'working'
  return Number(output_process) === POURED ? 'done' : 'ready'
}

export const warmerDoes = ({ work_state }: Values): Doing =>
  temperatureState(work_state) === 'keeping' ? 'done' : 'working'

/** `status` counts from idle over running to storing, when the bottles are clean. */
export const steriliserDoes = ({ status }: Values): Doing =>
  (['ready', 'working', 'done'] as const)[Number(status)] ?? 'ready'
