import { amount, type Behaviour, isOn, put, type State, toggle } from './behaviour.ts'
import { chooseCycle, cycleSecond } from './comfortCycle.ts'
import type { Points } from './points.ts'

/** What a breast holds, in millilitres. */
const FULL = 60
/**
 * By work mode: the data point with its duration, if it has one, and the share of the remaining milk that it draws each
 * second.
 */
const MODES = [
  { time: '', draws: 0 },
  { time: 'cuiru_time', draws: 0.004 },
  { time: 'xiru_time', draws: 0.008 },
  { time: 'naizhen_time', draws: 0.01 },
  { time: 'jiaozheng_time', draws: 0.002 },
  { time: '', draws: 0.007 },
]
const SECONDS_TO_EMPTY = 2.5 * 3600
const SECONDS_TO_FULL = 1.5 * 3600

/** Values of `work_status`. */
const IDLE = 0
const PUMPING = 1
const PAUSED = 2

/** The end of a session: it becomes a record, and the next start begins at zero. */
function finish({ points, memory, done }: State) {
  put(points, 'start_status', false)
  put(points, 'work_status', IDLE)
  if (memory.seconds > 0) {
    done({
      kind: 'pumping',
      seconds: memory.seconds,
      left: Math.round(memory.left),
      right: Math.round(memory.right),
    })
  }
  memory.seconds = memory.left = memory.right = 0
}

function setMode({ points }: State, mode: number) {
  put(points, 'work_mode', mode)
  put(points, 'work_mode_time', 0)
}

export const pump: Behaviour = {
  buttons: { power: toggle('power_status'), start: startButton },

  react(state, changed) {
    const { points, memory } = state
    if ('battery_percentage' in changed) memory.charge = amount(points, 'battery_percentage')
    if ('work_mode' in changed) setMode(state, amount(points, 'work_mode'))
    if ('sxh_status' in changed) chooseCycle(points)
    if (!isOn(points, 'power_status')) return finish(state)
    if (isOn(points, 'start_status')) {
      if (!memory.seconds) {
        memory.seconds = memory.left = memory.right = 0
        for (const name of ['work_sum_time', 'work_total_time', 'work_mode_time']) put(points, name, 0)
      }
      put(points, 'work_status', PUMPING)
    } else {
      put(points, 'work_status', memory.seconds ? PAUSED : IDLE)
    }
  },

  second(state) {
    const { points, memory } = state
    const pumping = isOn(points, 'start_status')
    const charging = isOn(points, 'charging') || isOn(points, 'charge_status')
    memory.charge ??= amount(points, 'battery_percentage')
    if (charging) memory.charge = Math.min(100, memory.charge + 100 / SECONDS_TO_FULL)
    else if (pumping) memory.charge = Math.max(0, memory.charge - 100 / SECONDS_TO_EMPTY)
    put(points, 'battery_percentage', Math.ceil(memory.charge))
    if (!pumping) return

    const cycle = amount(points, 'sxh_status') > 0 ? cycleSecond(points) : undefined
    const mode = MODES[cycle?.mode ?? amount(points, 'work_mode')] ?? MODES[2]
    const flow = mode.draws * (FULL - memory.right)
    memory.seconds += 1
    memory.right += flow
    // With `solo_status` only the right side pumps.
    if (!isOn(points, 'solo_status')) memory.left += flow * 0.9
    put(points, 'work_sum_time', memory.seconds)
    put(points, 'work_total_time', Math.min(255, Math.floor(memory.seconds / 60)))
    put(points, 'work_mode_time', amount(points, 'work_mode_time') + 1)

    const limit = amount(points, mode.time)
    if (memory.charge === 0) {
      put(points, 'power_status', false)
      finish(state)
    } else if (memory.seconds >= (amount(points, 'work_set_sum_time') || Number.POSITIVE_INFINITY)) {
      finish(state)
    } else if (cycle) {
      if (cycle.over) finish(state)
    } else if (limit && amount(points, 'work_mode_time') >= limit) {
      // Stimulation leads over to expression; the other modes end the session.
      if (amount(points, 'work_mode') === 1) setMode(state, 2)
      else finish(state)
    }
  },
}

/** The start button also wakes a pump that is off. */
function startButton({ power_status, start_status }: Points): Points {
  return power_status ? { start_status: !start_status } : { power_status: true, start_status: true }
}
