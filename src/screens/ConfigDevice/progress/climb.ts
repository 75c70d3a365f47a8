/** The ring's percentage, and when it started and first saw each milestone. Times are in milliseconds. */
export interface Climb {
  shown: number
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
function target({ opened, connected, linking }: Climb, milestone: number, now: number, pace: number) {
  'worklet'
  const found = 30 * easeOut((now - opened) / 1100)
  if (milestone < 1 || connected === undefined) return found
  const joined = 30 + 64 * (1 - Math.exp((connected - now) / pace))
  if (milestone < 2 || linking === undefined) return Math.max(found, joined)
  return Math.max(found, joined, 95 + 4 * easeOut((now - linking) / 900))
}

function fill(climb: Climb, now: number): Climb {
  'worklet'
  const success = climb.success ?? { at: now, from: Math.min(climb.shown, 99) }
  const missing = 100 - success.from
  const share = (now - success.at) / between(850, 22 * missing, 1200)
  return { ...climb, success, last: now, shown: share >= 1 ? 100 : success.from + missing * easeOut(share) }
}

/**
 * The ring's next frame. It follows the appliance's progress smoothly and never goes back. A larger `pace` fills it
 * more slowly while the appliance connects.
 */
export function climbOn(
  before: Climb | undefined,
  milestone: number,
  isSuccess: boolean,
  now: number,
  pace: number,
) {
  'worklet'
  const climb = before ?? { shown: 0, opened: now, last: now }
  if (isSuccess) return fill(climb, now)
  const next: Climb = {
    ...climb,
    last: now,
    connected: climb.connected ?? (milestone >= 1 ? now : undefined),
    linking: climb.linking ?? (milestone >= 2 ? now : undefined),
  }
  const passed = between(16, now - climb.last, 80)
  const gap = Math.max(0, target(next, milestone, now, pace) - climb.shown)
  // Closes the last hundredth at once: 29.99 would show as 29.
  next.shown += gap > 0.01 ? Math.min((gap * passed) / SMOOTHING_TIME, MAX_PERCENT_PER_MS * passed) : gap
  return next
}
