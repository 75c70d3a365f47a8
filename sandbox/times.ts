import dayjs from 'dayjs'

/** A moment as the servers write it. */
export const timeText = (time: number) => dayjs(time).format('YYYY-MM-DD HH:mm:ss')
