/*
 * Exercises nextFrame as a pure function of the previous state and a given time. Most cases go
 * through the helper, which starts without a state, chains the frames 16 ms apart and checks each
 * for falling or jumping values before it returns the last percentage. The remaining tests build a
 * previous state by hand, because a restart and a long pause between frames don't occur in such a
 * run.
 */
import { nextFrame, type RingProgress } from './ringProgress'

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
  let progress: RingProgress | undefined
  for (let now = 0; now <= until; now += FRAME) {
    const before = progress?.percent ?? 0
    const milestone = stages.filter((at) => now >= at).length
    // The ring's clock is 1000 ms ahead of the times in `stages` and `success`, so nextFrame has
    // to go by differences between times.
    progress = nextFrame(progress, milestone, now >= success, 1000 + now, pace)
    expect(progress.percent).toBeGreaterThanOrEqual(before)
    expect(now >= success || progress.percent - before <= 0.038 * FRAME + 1e-9).toBe(true)
  }
  return progress!.percent
}

// Filling takes 22 ms for each missing percent, but at least 850 and at most 1200 ms. From 99 that
// gives 850: 8800 is still 50 ms short, 8864 is past it. From 30 it would be 1540, so 1200
// applies; the first frame with success is at 3008, and the ring is full at 4208.
test.each([
  ['waits at 30 until the appliance connects', { until: 20_000 }, 30],
  ['fills slowly while the appliance connects', { stages: [0], until: 9000 }, 69.1],
  ['fills more slowly over Wi-Fi', { stages: [0], until: 9000, pace: 12_000 }, 62.9],
  ['never gets past 94 by waiting', { stages: [0], until: 120_000 }, 93.9],
  [
    'goes to 99 while the appliance is linked to the cloud, whatever came before',
    { stages: [0, 0], until: 8000 },
    99,
  ],
  [
    'isn’t quite full before the shortest time for filling',
    { stages: [0, 0], success: 8000, until: 8800 },
    99.9,
  ],
  ['is full after the shortest time for filling', { stages: [0, 0], success: 8000, until: 8864 }, 100],
  ['takes longer from a low value', { success: 3000, until: 4100 }, 99.9],
  ['is full after the longest time for filling', { success: 3000, until: 4216 }, 100],
])('the ring %s', (_, given, expected) => {
  // Zero digits allow a difference of just under 0.5, so 29.6 would pass for 30 here. The floored
  // check for whole numbers rules that out.
  expect(run(given)).toBeCloseTo(expected, 0)
  // The page shows whole percents.
  if (Number.isInteger(expected)) expect(Math.floor(run(given))).toBe(expected)
})

test('the ring never moves back when the progress starts again', () => {
  const far: RingProgress = { percent: 80, opened: 0, connected: 100, last: 20_000 }
  expect(nextFrame(far, 0, false, 20_016, 9000).percent).toBe(80)
})

// The pause lasts 4000 ms. The target is 99, and smoothing alone would allow a step of about 15
// percent even for 80 ms, so the speed limit decides: 80 × 0.038 = 3.04.
test('a slow frame counts as at most 80 ms', () => {
  const before: RingProgress = { percent: 0, opened: 0, connected: 0, linking: 0, last: 5000 }
  expect(nextFrame(before, 2, false, 9000, 9000).percent).toBeCloseTo(80 * 0.038)
})
