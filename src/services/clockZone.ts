import { dayjs } from '@/config/utils/zonedDates'

/**
 * The phone's hours ahead of UTC, now or at another moment, "YYYY-MM-DD HH:mm". Servers store it with a time of day, and
 * keep to it when the clocks change.
 */
export const phoneZone = (moment?: string) => dayjs(moment).utcOffset() / 60
