/*
 * Each second holds the temperature, then turns the switch off once minutesPass reports true for
 * the countdown, then handles appointments.
 */
import { type Behaviour, put, toggle } from './behaviour.ts'
import { appointment, holdTemperature, minutesPass } from './heating.ts'

export const warmer: Behaviour = {
  buttons: { power: toggle('switch') },
  react() {},
  second(state) {
    holdTemperature(state)
    if (minutesPass(state, 'countdown_left')) put(state.points, 'switch', false)
    appointment(state)
  },
}
