import { amount, type Behaviour, isOn, put, type State, toggle } from './behaviour.ts'
import { minutesPass } from './heating.ts'

/** Values of `status`. */
const IDLE = 0
const RUNNING = 1
const STORING = 2

/** Seconds that a simulated minute of a programme takes: nobody would wait for real ones. */
const MINUTE = 2

/** Minutes of each `work_mode`: the data points that set them, or a fixed time. */
const PROGRAMMES: (string[] | number)[] = [
  ['auto_time'],
  ['disinfection_time'],
  ['dry_time'],
  ['custom_dis_time', 'custom_dry_time'],
  ['clean_mode_time'],
]

const minutesOf = (points: State['points']) => {
  const programme = PROGRAMMES[amount(points, 'work_mode')] ?? 40
  return typeof programme === 'number'
    ? programme
    : programme.reduce((total, name) => total + amount(points, name), 0) || 40
}

/** Starts the chosen programme from its beginning. */
function begin({ points }: State) {
  put(points, 'status', RUNNING)
  put(points, 'work_remain_time', minutesOf(points))
}

export const steriliser: Behaviour = {
  buttons: { power: toggle('switch') },

  react(state, changed) {
    const { points } = state
    if (!isOn(points, 'switch')) {
      put(points, 'status', IDLE)
      put(points, 'work_remain_time', 0)
    } else if ('switch' in changed || 'work_mode' in changed) {
      begin(state)
    }
  },

  second(state) {
    const { points } = state
    if (amount(points, 'status') === RUNNING && minutesPass(state, 'work_remain_time', MINUTE)) {
      // Clean bottles stay dry and warm until the storage time is over.
      if (isOn(points, 'storage_switch')) put(points, 'status', STORING)
      else {
        put(points, 'status', IDLE)
        put(points, 'switch', false)
      }
    } else if (amount(points, 'status') === STORING && minutesPass(state, 'storage_time')) {
      put(points, 'status', IDLE)
      put(points, 'switch', false)
    }
  },
}
