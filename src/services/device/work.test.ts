/*
 * Runs `isAtWork` on reports of pumps, makers and cabinets, in the differing forms that values
 * arrive in.
 */
import { isAtWork } from './work'

// The idle cases come close to working ones: `boiling` as the text "false" is off, and a cabinet's
// `status` 2 differs from the 1 of a running programme.
test.each<[string, object, boolean]>([
  ['one side of a pump works', { start_status: false, fight_start_status: true }, true],
  ['a pump is paused', { power_status: true, start_status: false, work_status: 2 }, false],
  ['a maker pours', { switch: true, work_state: 1, water_output: true }, true],
  ['a maker heats, as reported by the cloud', { switch: '1', work_state: 'Heating' }, true],
  ['a maker keeps its water warm', { switch: true, work_state: 1, boiling: 'false' }, false],
  ['a maker is off', { switch: false, work_state: 0 }, false],
  ['the lower chamber of a cabinet runs', { switch: true, status: 0, lower_status: 1 }, true],
  ['a cabinet keeps clean bottles dry', { switch: true, status: 2 }, false],
])('%s', (_case, data, works) => expect(isAtWork(data as never)).toBe(works))
