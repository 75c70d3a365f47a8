/*
 * Checks the ring's percentage by driving climbOn with a simulated clock, so no timers or
 * rendering are involved. The helper feeds each result into the next call, checks every frame on
 * the way and returns the final value, which the table compares with a known one. The last two
 * tests pass in a prepared state instead, to reach situations that a run from the start doesn't.
 */
import { type Climb, climbOn } from './climb'

const FRAME = 16

/**
 * Runs the ring frame by frame and returns its last percentage. `stages` are the times at which milestones are reached.
 */
function run({
  stages = [],
  success = Number.POSITIVE_INFINITY,
  until,
  pace = 9000,
}: {
  stages?: number[]
  success?: number
  until: number
  pace?: number
}) {
  let climb: Climb | undefined
  for (let now = 0; now <= until; now += FRAME) {
    const before = climb?.shown ?? 0
    // Two equal times count twice: `stages: [0, 0]` means milestone 2 from the first frame.
    const milestone = stages.filter((at) => now >= at).length
    climb = climbOn(climb, milestone, now >= success, 1000 + now, pace)
    expect(climb.shown).toBeGreaterThanOrEqual(before)
    // Before success a 16 ms frame may add at most 0.608 percent; 1e-9 absorbs rounding. Filling
    // after success has no such limit.
    expect(now >= success || climb.shown - before <= 0.038 * FRAME + 1e-9).toBe(true)
  }
  return climb!.shown
}

// For 69.1: after one `pace` of 9000 ms the target is 30 + 64 × (1 − 1/e), about 70.5, and
// smoothing keeps the ring roughly 1.4 behind it.
test.each([
  ['waits at 30 until the appliance connects', { until: 20_000 }, 30],
  ['climbs slowly while it connects', { stages: [0], until: 9000 }, 69.1],
  ['climbs slower over Wi-Fi', { stages: [0], until: 9000, pace: 12_000 }, 62.9],
  ['never gets past 94 by waiting', { stages: [0], until: 120_000 }, 93.9],
  ['goes to 99 once the cloud is asked, whatever came before', { stages: [0, 0], until: 8000 }, 99],
  [
    'isn’t quite full before the shortest time for filling',
    { stages: [0, 0], success: 8000, until: 8800 },
    99.9,
  ],
  ['is full after the shortest time for filling', { stages: [0, 0], success: 8000, until: 8864 }, 100],
  ['takes longer from a low value', { success: 3000, until: 4100 }, 99.9],
  ['is full after the longest time for filling', { success: 3000, until: 4216 }, 100],
])('the ring %s', (_, given, expected) => {
  expect(run(given)).toBeCloseTo(expected, 0)
  // The page shows whole percents.
  if (Number.isInteger(expected)) expect(Math.floor(run(given))).toBe(expected)
})

// With milestone 0 the target is only 30. The gap of −50 is raised to 0, so 80 stays.
test('the ring never moves back when the progress starts again', () => {
  const far: Climb = { shown: 80, opened: 0, connected: 100, last: 20_000 }
  expect(climbOn(far, 0, false, 20_016, 9000).shown).toBe(80)
})

test('a slow frame counts as at most 80 ms', () => {
  const before: Climb = { shown: 0, opened: 0, connected: 0, linking: 0, last: 5000 }
  expect(climbOn(before, 2, false, 9000, 9000).shown).toBeCloseTo(80 * 0.038)
})
