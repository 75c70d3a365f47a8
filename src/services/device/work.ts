import { MOTORS } from '../pump/levelCodec'
import { isOn } from './dataPointValues'

/** On while an appliance pulls, pours, boils water or cleans itself. */
const RUNS = [...MOTORS, 'water_output', 'boiling', 'self_cleaning']
/** Switches for sound and light. Any other may pull, pour or heat, as far as the app knows. */
export const SOUNDS_AND_LIGHTS = [
  'mute',
  'custom_mute',
  'night_mode',
  'custom_night',
  'Night_light_status',
  'custom_night_light',
  'custom_atmosphere_lights',
]
/** Where a cabinet says what it does, in each of its chambers, and the number for a programme that runs. */
const CHAMBERS = ['status', 'upper_status', 'lower_status']
const RUNNING = 1
/** What `work_state` says then: appliances tell its number, clouds its name. */
const HEATING = ['0', 'Heating']

/** Whether an appliance pulls, pours, heats or cleans, by what it has told. */
export const isAtWork = (data: Record<string, unknown>) =>
  RUNS.some((name) => isOn(data[name])) ||
  CHAMBERS.some((name) => Number(data[name]) === RUNNING) ||
  (isOn(data.switch) && HEATING.includes(String(data.work_state)))
