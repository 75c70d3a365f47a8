interface Schedule {
  enabled: boolean
  /** When it runs next, in milliseconds. */
  firstRunTime: number
}

/** Of an appliance's timers the one that runs next; nothing when none is still to come. */
export const searchUpComingSchedule = <T extends Schedule>(schedules: T[], now = Date.now()): T | undefined =>
  schedules
    .filter(({ enabled, firstRunTime }) => enabled && firstRunTime > now)
    .sort((a, b) => a.firstRunTime - b.firstRunTime)[0]
