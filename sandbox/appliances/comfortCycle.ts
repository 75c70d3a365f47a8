import { amount, put } from './behaviour.ts'
import type { Points } from './points.ts'

/** Names of the data points with the programmes, without their number, by the value of `sxh_status`; 0 runs none. */
const FAMILIES = ['', 'sxh_mode', 'local_sxh_mode', 'sxh_mode', 'PP_sxh_mode', 'two_sxh_mode']

const name = (points: Points, number: number) =>
  `${FAMILIES[amount(points, 'sxh_status')] || FAMILIES[1]}${number}`

/**
 * Stores how long a programme has run. Its eight bytes are mode, level, rate, set time and elapsed time; all but mode
 * and rate take two, high byte first.
 */
function setElapsed(points: Points, number: number, seconds: number) {
  const programme = points[name(points, number)] as number[]
  put(points, name(points, number), [...programme.slice(0, 6), seconds >> 8, seconds & 255])
}

/** Begins a comfort cycle with its first programme, or ends it, as `sxh_status` says. */
export function chooseCycle(points: Points) {
  const on = amount(points, 'sxh_status') > 0
  put(points, 'sxh_mode_status', on ? 1 : 0)
  if (on) setElapsed(points, 1, 0)
}

/** One second of the running programme: its work mode, and whether the cycle is over. */
export function cycleSecond(points: Points) {
  const number = amount(points, 'sxh_mode_status')
  const [mode, , , , high = 0, low = 0, elapsedHigh = 0, elapsedLow = 0] = points[
    name(points, number)
  ] as number[]
  const elapsed = elapsedHigh * 256 + elapsedLow + 1
  setElapsed(points, number, elapsed)
  const last = !(name(points, number + 1) in points)
  const over = elapsed >= high * 256 + low
  if (over && !last) {
    put(points, 'sxh_mode_status', number + 1)
    setElapsed(points, number + 1, 0)
  }
  return { mode, over: over && last }
}
