/*
 * Runs the log through two lives of its module that share one store, to check the recording
 * switch, the row limit, reloading, listeners and the removal of secrets. The second test covers a
 * token that stands in plain text, where no field name gives it away.
 */
import type { globals } from '@/config/globals'
import { keyValue } from '@/platform/keyValue'

/**
 * Loading the module anew resets its rows, switch and store, as a restart of the app would.
 */
const fresh = () => {
  jest.resetModules()
  return (require('./debugLog') as typeof import('./debugLog')).debugLog
}

test('rows are recorded in developer mode only, without secrets, and kept for the next run', async () => {
  jest.useFakeTimers()
  const log = fresh()
  await log.init(keyValue)
  log.log('too early')
  log.setDev(true)
  log.log('sdk request', { ssid: 'home', password: 'hush' })
  // With the request before and "done" after, 2102 rows are logged, so the oldest 102 drop out.
  for (let i = 0; i < 2100; i++) log.debug(`report ${i}`)
  log.success('done')
  // Saving waits for a timer of two seconds; without this the next run would find nothing stored.
  await jest.runAllTimersAsync()
  jest.useRealTimers()

  let rows: { message: string }[] = []
  const nextRun = fresh()
  await nextRun.init(keyValue)
  const end = nextRun.connect((all) => {
    rows = all
  })
  expect(rows).toHaveLength(2000)
  expect(rows.at(-1)).toMatchObject({ message: 'done', level: 'success' })

  nextRun.clear()
  expect(rows).toEqual([])
  nextRun.setDev(true)
  nextRun.log('wifi', { ssid: 'home', password: 'hush' })
  expect(JSON.stringify(rows)).toContain('home')
  expect(JSON.stringify(rows)).not.toContain('hush')
  end()
  nextRun.log('nobody hears')
  expect(rows).toHaveLength(1)
})

test('the session token is in no row, whatever it is called', () => {
  const log = fresh()
  // Must be required after `fresh()`, which resets the modules: the log reads the token from this
  // new `globals`.
  const { globals: own } = require('@/config/globals') as { globals: typeof globals }
  own.token = 'f00ba4'
  log.setDev(true)
  const seen: unknown[] = []
  log.connect((rows) => seen.push(rows))
  log.log('asking f00ba4', ['f00ba4'])
  expect(JSON.stringify(seen)).toContain('asking')
  expect(JSON.stringify(seen)).not.toContain('f00ba4')
})
