/*
 * Adds time zone support to the shared dayjs and exports it.
 */
import dayjs from 'dayjs'
import timezone from 'dayjs/plugin/timezone'
import utc from 'dayjs/plugin/utc'

// The time zone plugin builds on this one.
dayjs.extend(utc)
dayjs.extend(timezone)

export { dayjs }
