/*
 * Sorts four shuffled alarms: the alert leads despite its level 1, the fault of level 3 follows,
 * and time 10 goes before time 20.
 */
import { alramInfoSort } from './alarms'

test('alarms come by kind, then by level, then the oldest first', () => {
  const alarms = [
    { name: 'later', type: 'faults', level: 2, time: 20 },
    { name: 'earlier', type: 'faults', level: 2, time: 10 },
    { name: 'heavy', type: 'faults', level: 3, time: 30 },
    { name: 'alert', type: 'alerts', level: 1, time: 40 },
  ]
  expect(alarms.sort(alramInfoSort).map(({ name }) => name)).toEqual(['alert', 'heavy', 'earlier', 'later'])
})
