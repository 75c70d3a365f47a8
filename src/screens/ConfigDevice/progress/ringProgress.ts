/** The ring's percentage, and when it started and first saw each milestone. Times are in milliseconds. */
export interface RingProgress {
  percent: number
  opened: number
  connected?: number
  linking?: number
  /** When success came, and what the ring showed then. */
  success?: { at: number; from: number }
  last: number
}

const MAX_PERCENT_PER_MS = 0.038
const SMOOTHING_TIME = 520

const between = (low: number, value: number, high: number) => {
  'worklet'
  return Math.min(Math.max(value, low), high)
}

const easeOut = (share: number) => {
  'worklet'
  return 1 - (1 - between(0, share, 1)) ** 3
}

/** The percentage to show; stays below 100 until the appliance is added. */
function target({ opened, connected, linking }: RingProgress, milestone: number, now: number, pace: number) {
  'worklet'
  const found = 30 * easeOut((now - opened) / 1100)
  if (milestone < 1 || connected === undefined) return found
  const joined = 30 + 64 * (1 - Math.exp((connected - now) / pace))
  if (milestone < 2 || linking === undefined) return Math.max(found, joined)
  return Math.max(found, joined, 95 + 4 * easeOut((now - linking) / 900))
}

function fill(progress: RingProgress, now: number): RingProgress {
  'worklet'
  const success = progress.success ?? { at: now, from: Math.min(progress.percent, 99) }
  const missing = 100 - success.from
  const share = (now - success.at) / between(850, 22 * missing, 1200)
  return {
    ...progress,
    success,
    last: now,
    percent: share >= 1 ? 100 : success.from + missing * easeOut(share),
  }
}

/**
 * The ring's state in the next frame. Its percentage follows the appliance's progress smoothly and never falls. With a
 * larger `pace` it rises more slowly while the appliance connects.
 */
export function nextFrame(
  before: RingProgress | undefined,
  milestone: number,
  isSuccess: boolean,
  now: number,
  pace: number,
) {
  'worklet'
  const progress = before ?? { percent: 0, opened: now, last: now }
  if (isSuccess) return fill(progress, now)
  const next: RingProgress = {
    ...progress,
    last: now,
    connected: progress.connected ?? (milestone >= 1 ? now : undefined),
    linking: progress.linking ?? (milestone >= 2 ? now : undefined),
  }
  const passed = between(16, now - progress.last, 80)
  const gap = Math.max(0, target(next, milestone, now, pace) - progress.percent)
  // Closes the last hundredth at once: 29.99 would show as 29.
  next.percent += gap > 0.01 ? Math.min((gap * passed) / SMOOTHING_TIME, MAX_PERCENT_PER_MS * passed) : gap
  return next
}
