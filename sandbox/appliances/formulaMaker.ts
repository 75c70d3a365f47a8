/*
 * Simulates a machine that keeps water at `temp_set` and pours it by the second. `react` clears
 * the progress of a pour when `water_output` is set or the power is off; `second` then heats,
 * counts down and pours. Both share the counters in `memory`.
 */
import { amount, type Behaviour, isOn, put, type State, toggle } from './behaviour.ts'
import { appointment, holdTemperature, minutesPass } from './heating.ts'
import type { Points } from './points.ts'

const MILLILITRES_A_SECOND = 12
const CLEANING_SECONDS = 90
/** Seconds after which a filled bottle counts as taken. */
const TAKEN_AFTER = 120

/** Values of `output_process`. */
const READY = 0
const POURING = 1
const POURED = 2

const stopAll = (points: Points) => {
  for (const name of ['boiling', 'self_cleaning', 'water_output']) put(points, name, false)
}

/** A second of pouring. It begins once the water is as warm as asked; hotter water cools down first. */
function pour({ points, memory, done }: State) {
  const isWarm = !isOn(points, 'boiling') && Math.abs(memory.water - amount(points, 'temp_set')) < 1
  // Checked only before the first portion, so a later change of `temp_set` doesn't interrupt a
  // bottle.
  if (!memory.poured && !isWarm) return
  put(points, 'output_process', POURING)
  memory.poured += MILLILITRES_A_SECOND
  const wanted = amount(points, 'wateryield')
  // 500 ml take 42 seconds; the cap records 500, not 504.
  put(points, 'record', Math.min(memory.poured, wanted))
  if (memory.poured < wanted) return
  put(points, 'water_output', false)
  put(points, 'output_process', POURED)
  memory.waiting = 0
  done({ kind: 'brewing', millilitres: wanted, temperature: amount(points, 'temp_current') })
}

export const formulaMaker: Behaviour = {
  buttons: {
    power: toggle('switch'),
    // Sets `switch` too, as `react` stops the water while the power is off.
    pour: (points) => ({ switch: true, water_output: !isOn(points, 'water_output') }),
  },

  react({ points, memory }, changed) {
    if (!isOn(points, 'switch')) stopAll(points)
    if (changed.self_cleaning) memory.cleaning = CLEANING_SECONDS
    if (changed.water_output) put(points, 'record', 0)
    // `in` also catches false, so stopping resets as well. `pour` ends without `react`, which
    // leaves POURED standing.
    if ('water_output' in changed || !isOn(points, 'switch')) {
      memory.poured = 0
      put(points, 'output_process', READY)
    }
  },

  second(state) {
    const { points, memory } = state
    // Comes first because it fills `memory.water`, which `pour` reads.
    holdTemperature(state)
    if (minutesPass(state, 'countdown_left')) {
      put(points, 'switch', false)
      // `put` doesn't lead to `react`, so the stop has to follow here.
      stopAll(points)
    }
    appointment(state)
    if (isOn(points, 'self_cleaning') && --memory.cleaning <= 0) put(points, 'self_cleaning', false)
    if (isOn(points, 'water_output')) pour(state)
    else if (amount(points, 'output_process') === POURED && ++memory.waiting > TAKEN_AFTER) {
      put(points, 'output_process', READY)
    }
  },
}
