/*
 * Drives `WheelMotion` without rendering a wheel: scroll positions are fed in by hand, fake timers
 * decide when the wheel rests, and one log shows the order of the callbacks. The log never updates
 * `index`, so each test sets `view.index` itself, as a caller would.
 */
import { settleWheels, WheelMotion } from './WheelMotion'

beforeEach(() => void jest.useFakeTimers())
afterEach(() => void jest.useRealTimers())

/** A wheel of ten rows, with a log of its callbacks and of the rows that it is scrolled to. */
function begin(index?: number) {
  const log: string[] = []
  const view = {
    rows: 10,
    index,
    enabled: true,
    // Only logs: the wheel's offset changes when a test passes a position to `onScroll`.
    scrollTo: (y: number) => void log.push(`to ${y}`),
    onChange: (row: number) => void log.push(`change ${row}`),
    onTurn: () => void log.push('turn'),
    onRest: (row: number) => void log.push(`rest ${row}`),
  }
  return { log, view, motion: new WheelMotion({ current: view }, 40, 40 * (index ?? 0)) }
}

test('a wheel that a finger turns rests once the finger is lifted and the scrolling has ended', () => {
  const { log, motion } = begin(1)
  motion.hold()
  motion.onScroll(75)
  // The rest timer runs out here, but a held wheel doesn't settle.
  jest.advanceTimersByTime(1000)
  expect(log).toEqual(['turn'])
  motion.letGo()
  jest.advanceTimersByTime(80)
  motion.onScroll(130)
  jest.advanceTimersByTime(80)
  expect(log).toEqual(['turn'])
  jest.advanceTimersByTime(10)
  // 130 / 40 = 3.25, so row 3; the scroll event had restarted the 90 ms.
  expect(log).toEqual(['turn', 'change 3', 'rest 3'])

  // A turn that ends on the same row is reported, too.
  motion.hold()
  motion.letGo()
  motion.onScroll(40)
  jest.runAllTimers()
  expect(log.slice(3)).toEqual(['turn', 'rest 1'])
})

test('neither a touch without scrolling nor a new `index` counts as a turn', () => {
  const { log, view, motion } = begin(1)
  motion.hold()
  motion.letGo()
  jest.runAllTimers()
  view.index = 4
  motion.follow()
  // Row 2 is only passed on the way to target row 4, so no turn begins.
  motion.onScroll(90)
  motion.onScroll(160)
  jest.runAllTimers()
  expect(log).toEqual(['to 160'])
})

test('a new `index` waits while the wheel turns; settled early, the wheel reports the row that it turns to', () => {
  const { log, view, motion } = begin(1)
  motion.choose(12)
  motion.onScroll(100)
  view.index = 2
  motion.follow()
  settleWheels()
  jest.runAllTimers()
  // Row 12 is clamped to 9, the last row, at 9 * 40 = 360.
  expect(log).toEqual(['turn', 'to 360', 'change 9', 'rest 9'])
})

test('scrolling that goes on after a pause counts to its end, and a tapped row isn’t lost on the way', () => {
  const { log, view, motion } = begin(1)
  motion.hold()
  motion.onScroll(80)
  motion.letGo()
  jest.runAllTimers()
  view.index = 2
  log.length = 0
  motion.onScroll(130)
  motion.onScroll(165)
  settleWheels()
  expect(log).toEqual(['turn', 'change 4', 'rest 4'])

  view.index = 4
  motion.choose(6)
  jest.runAllTimers()
  view.index = 6
  log.length = 0
  // The wheel settled at offset 165, short of row 6, so the target is kept and row 5 isn't
  // reported.
  motion.onScroll(190)
  settleWheels()
  expect(log).toEqual([])
})

test('a turn survives a new height of the wheel and a page that covers it', () => {
  const { log, view, motion } = begin(1)
  motion.choose(7)
  motion.onScroll(100)
  motion.place()
  // Index 1 is ignored while the wheel turns.
  motion.follow()
  jest.runAllTimers()
  expect(log).toEqual(['turn', 'to 280', 'to 280', 'change 7', 'rest 7'])
  view.index = 2
  motion.place()
  expect(log.slice(5)).toEqual(['to 80'])
})
