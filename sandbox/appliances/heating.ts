import { amount, isOn, put, type State } from './behaviour.ts'

/** Faster than real water, so that one can watch a bottle get warm. */
const DEGREES_A_SECOND = 3
const ROOM = 22
const BOILING = 100

/** Values of `work_state`. */
const HEATING = 0
const KEEPING = 1
const COOLING = 2

/** One second of a water kettle that holds `temp_set`, boils once when told to, and cools down when off. */
export function holdTemperature({ points, memory }: State) {
  memory.water ??= amount(points, 'temp_current') || ROOM
  const boiling = isOn(points, 'boiling')
  const target = !isOn(points, 'switch') ? ROOM : boiling ? BOILING : amount(points, 'temp_set')
  const gap = target - memory.water
  memory.water += Math.sign(gap) * Math.min(Math.abs(gap), DEGREES_A_SECOND)
  put(points, 'temp_current', Math.round(memory.water))
  if (boiling && memory.water >= BOILING) put(points, 'boiling', false)
  if (isOn(points, 'switch')) {
    put(points, 'work_state', Math.abs(target - memory.water) < 1 ? KEEPING : gap > 0 ? HEATING : COOLING)
  }
}

/** Counts a data point of minutes down by one second; true at the moment when it reaches zero. */
export function minutesPass({ points, memory }: State, name: string, secondsEach = 60) {
  const left = amount(points, name)
  if (!left) {
    memory[name] = 0
    return false
  }
  memory[name] = (memory[name] ?? 0) + 1
  if (memory[name] < secondsEach) return false
  memory[name] = 0
  put(points, name, left - 1)
  return left === 1
}

/** Switches the appliance on when the time of its appointment has come. */
export function appointment(state: State) {
  if (!minutesPass(state, 'appointment')) return
  put(state.points, 'switch', true)
  put(state.points, 'temp_set', amount(state.points, 'appointment_temp'))
}
