import { MOTORS } from '../pump/levelCodec'
import { isOn } from './dataPointValues'

/** Data points that are on while an appliance pumps, pours, boils water or cleans itself. */
const RUNS = [...MOTORS, 'water_output', 'boiling', 'self_cleaning']
/** Data points that only switch sound or light. Any other may start a pump, water or heat. */
export const SOUNDS_AND_LIGHTS = [
  'mute',
  'custom_mute',
  'night_mode',
  'custom_night',
  'Night_light_status',
  'custom_night_light',
  'custom_atmosphere_lights',
]
/**
 * Data points for the state of a sterilising cabinet or of its chambers; `RUNNING` is their value during a programme.
 */
const CHAMBERS = ['status', 'upper_status', 'lower_status']
const RUNNING = 1
/** Values of `work_state` while an appliance heats: the appliance reports the number, the cloud the name. */
const HEATING = ['0', 'Heating']

/** Whether an appliance pumps, pours, heats or cleans, according to the data that it has reported. */
export const isAtWork = (data: Record<string, unknown>) =>
  RUNS.some((name) => isOn(data[name])) ||
  CHAMBERS.some((name) => Number(data[name]) === RUNNING) ||
  (isOn(data.switch) && HEATING.includes(String(data.work_state)))
