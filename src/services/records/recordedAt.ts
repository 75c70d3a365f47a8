import dayjs from 'dayjs'

/** When a record was made; now, if nothing of what is given can be read. */
export const recordedAt = (...given: (string | undefined)[]) =>
  given.map((date) => dayjs(date || '')).find((date) => date.isValid()) ?? dayjs()
