/**
 * Ranks alarms for display and reduces a configuration to the alarms that have an action to offer,
 * in that ranking. The kind decides first, then the level, then the time.
 */
interface Alarm {
  type?: string
  level?: number
  time?: number
  name?: string
  action?: { type?: string }
  [field: string]: any
}

/**
 * Higher ranks come first; a missing or unlisted type ranks 0.
 */
const ALARM_RANKS: Record<string, number | undefined> = { alerts: 5, faults: 4, warn: 3, notice: 2 }
const alarmRank = ({ type }: Alarm) => ALARM_RANKS[type ?? ''] ?? 0

/** Comparator that puts the alarm to show first: by kind, then by level, then the older one. */
export function alramInfoSort(a: Alarm, b: Alarm): number {
  if (a.type !== b.type) return alarmRank(b) - alarmRank(a) || 1
  if (a.level !== b.level) return (b.level ?? 0) - (a.level ?? 0)
  // Without both times the two count as equal and keep their order.
  return a.time && b.time ? a.time - b.time : 0
}

export const isSameAlarm = (a: Alarm, b: Alarm) => a.time === b.time && a.name === b.name

export function filterAlarmConfig<T extends { alarms?: Alarm[] }>(config: T): T {
  if (config.alarms) {
    // Changes the given `config` itself, but sorts the new array that `filter` makes, not the
    // former one.
    config.alarms = config.alarms
      .filter(({ action }) => action?.type && action.type !== 'none')
      .sort(alramInfoSort)
  }
  return config
}
