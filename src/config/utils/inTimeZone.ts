import { runInThisContext } from 'node:vm'

// jest gives tests a copy of `process`, whose TZ doesn't change the clock.
const { env } = runInThisContext('process') as typeof process

/** Puts a file or a group of tests into a time zone. */
export function inTimeZone(zone: string) {
  const { TZ } = env
  beforeAll(() => {
    env.TZ = zone
  })
  afterAll(() => {
    if (TZ === undefined) delete env.TZ
    else env.TZ = TZ
  })
}
