import { type Behaviour, put, toggle } from './behaviour.ts'
import { appointment, holdTemperature, minutesPass } from './heating.ts'

export const warmer: Behaviour = {
  buttons: { power: toggle('switch') },
  react() {},
  second(state) {
    holdTemperature(state, 0.2)
    if (minutesPass(state, 'countdown_left')) put(state.points, 'switch', false)
    appointment(state)
  },
}
