interface StatisticsEvent {
  id: string
  extra?: Record<string, unknown>
}

/** Fields of a screen that uses the decorators below. */
interface StatisticsPage {
  /** Posted when the page shows. */
  statisticsParams?: StatisticsEvent
  /** Posted when the page closes, together with how long it was open. */
  pageEndStatisticsParams?: StatisticsEvent
  /** Milliseconds since 1970. */
  pageStartTime?: number
}

/** Usage events end here: nothing is kept, sent or logged. */
export class StatisticsUtil {
  static init() {}

  static async postCalculateEvent(_event: StatisticsEvent) {}

  /** A duration in seconds to the nearest half, such as "1.5s". */
  static timeDiff(start: number, end: number) {
    return `${Math.round((end - start) / 500) / 2}s`
  }

  /** Turns booleans into "true" and "false", in place. */
  static checkExtra(extra: Record<string, unknown>) {
    for (const [key, value] of Object.entries(extra)) {
      if (typeof value === 'boolean') extra[key] = StatisticsUtil.boolenStringValue(value)
    }
  }

  static boolenStringValue(value: unknown) {
    return value ? 'true' : 'false'
  }
}

type Method = (this: any, ...given: any[]) => any

/** A decorator that posts something before each call of a method; works as a standard and as a legacy one. */
const before =
  (post: (page: StatisticsPage) => void) =>
  (target: any, _context?: unknown, descriptor?: PropertyDescriptor): any => {
    const wrap = (method: Method): Method =>
      function (...given) {
        post(this)
        return method.apply(this, given)
      }
    return descriptor ? { ...descriptor, value: wrap(descriptor.value) } : wrap(target)
  }

export const clickStatisticsEvent = (event: StatisticsEvent) =>
  before(() => void StatisticsUtil.postCalculateEvent(event))

export const pageShowStatistics = () =>
  before(({ statisticsParams }) => {
    if (statisticsParams) void StatisticsUtil.postCalculateEvent(statisticsParams)
  })

export const pageEndStatistics = () =>
  before(({ pageEndStatisticsParams: event, pageStartTime = 0 }) => {
    if (!event) return
    const times = StatisticsUtil.timeDiff(pageStartTime, Date.now())
    void StatisticsUtil.postCalculateEvent({ ...event, extra: { ...event.extra, times } })
  })
