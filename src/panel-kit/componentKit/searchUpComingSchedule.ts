interface Schedule {
  enabled: boolean
  /** When it runs next, in milliseconds. */
  firstRunTime: number
}

/** The timer that runs next; undefined when there is none. */
export const searchUpComingSchedule = <T extends Schedule>(schedules: T[], now = Date.now()): T | undefined =>
  schedules
    .filter(({ enabled, firstRunTime }) => enabled && firstRunTime > now)
    .sort((a, b) => a.firstRunTime - b.firstRunTime)[0]
