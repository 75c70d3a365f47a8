import { dayjs } from '@/config/utils/zonedDates'

/** The phone's hours ahead of UTC, now or at another moment, "YYYY-MM-DD HH:mm". */
export const phoneZone = (moment?: string) => dayjs(moment).utcOffset() / 60
