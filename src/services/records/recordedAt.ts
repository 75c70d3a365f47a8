import dayjs from 'dayjs'

/** The time of a record: the first of the given dates that can be read, else now. */
export const recordedAt = (...given: (string | undefined)[]) =>
  given.map((date) => dayjs(date || '')).find((date) => date.isValid()) ?? dayjs()
