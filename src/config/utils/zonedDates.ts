import dayjs from 'dayjs'
import timezone from 'dayjs/plugin/timezone'
import utc from 'dayjs/plugin/utc'

dayjs.extend(utc)
dayjs.extend(timezone)

const AMERICAN = /^(\d+)\/(\d+)\/(\d{4}), (\d+):(\d+):(\d+)\s([AP])M$/

/** dayjs converts time zones by way of texts like "3/4/2026, 8:00:00 PM", which Hermes writes but can't parse. */
dayjs.extend((_, Dayjs) => {
  const proto = Dayjs.prototype as unknown as { parse(given: { date: unknown }): void }
  const { parse } = proto
  proto.parse = function (given) {
    const parts = typeof given.date === 'string' && AMERICAN.exec(given.date)
    if (parts) {
      const [month, day, year, hour, minute, second] = parts.slice(1, 7).map(Number)
      const hours = (hour % 12) + (parts[7] === 'P' ? 12 : 0)
      given.date = new Date(year, month - 1, day, hours, minute, second)
    }
    parse.call(this, given)
  }
})

/** dayjs with time zones. */
export { dayjs }
