import { amount, type Behaviour, isOn, put, toggle } from './behaviour.ts'
import { appointment, holdTemperature, minutesPass } from './heating.ts'

const MILLILITRES_A_SECOND = 12
const CLEANING_SECONDS = 90

/** Values of `output_process`. */
const READY = 0
const POURING = 1
const POURED = 2

export const formulaMaker: Behaviour = {
  buttons: {
    power: toggle('switch'),
    pour: (points) => ({ switch: true, water_output: !isOn(points, 'water_output') }),
  },

  react({ points, memory }, changed) {
    if (!isOn(points, 'switch')) for (const name of ['boiling', 'self_cleaning']) put(points, name, false)
    if (changed.self_cleaning) memory.cleaning = CLEANING_SECONDS
    if ('water_output' in changed) {
      memory.poured = 0
      put(points, 'output_process', isOn(points, 'water_output') ? POURING : READY)
    }
  },

  second(state) {
    const { points, memory, done } = state
    holdTemperature(state, 0.5)
    if (minutesPass(state, 'countdown_left')) put(points, 'switch', false)
    appointment(state)
    if (isOn(points, 'self_cleaning') && --memory.cleaning <= 0) put(points, 'self_cleaning', false)
    if (isOn(points, 'water_output')) {
      memory.poured += MILLILITRES_A_SECOND
      const wanted = amount(points, 'wateryield')
      if (memory.poured >= wanted) {
        put(points, 'water_output', false)
        put(points, 'output_process', POURED)
        put(points, 'record', wanted)
        done({ kind: 'brewing', millilitres: wanted, temperature: amount(points, 'temp_current') })
      }
    }
  },
}
