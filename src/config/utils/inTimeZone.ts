import { runInThisContext } from 'node:vm'

// The tests' own `process` is a copy, which the clock doesn't heed.
const { env } = runInThisContext('process') as typeof process

/** For a file or a group of tests: the phone is in this time zone. */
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
