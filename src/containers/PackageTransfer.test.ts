/*
 * Checks which records are turned down before a download, how failures end, and that an abandoned
 * transfer can't disturb its successor. The installer and the network are spies, and some
 * downloads are promises that the test settles itself or leaves open, to control what happens
 * first.
 */
import { appInstaller } from '@/platform/appInstaller'
import { network } from '@/platform/network'
import { PackageTransfer } from './PackageTransfer'

const download = jest.spyOn(appInstaller, 'download')
const install = jest.spyOn(appInstaller, 'install')
const release = { version: '9.0.0', download_url: 'https://example.com/app.apk' }

beforeEach(() => {
  jest.clearAllMocks()
  jest.spyOn(console, 'warn').mockImplementation(() => {})
  jest.spyOn(network, 'fetch').mockResolvedValue({ connected: true, type: 'wifi' })
})

// The cases lack an address, use plain http, put a loopback address before the `@` although the
// host is `example.com`, or carry path parts in the version.
test.each([
  { version: '9.0.0' },
  { ...release, download_url: 'http://example.com/app.apk' },
  { ...release, download_url: 'http://127.0.0.1@example.com/app.apk' },
  { ...release, version: '../9.0.0' },
])('nothing is downloaded for %j', async (record) => {
  const transfer = new PackageTransfer()
  expect(await transfer.run(record)).toBe(false)
  expect([transfer.state, download.mock.calls.length]).toEqual(['failed', 0])
})

test('a package that isn’t this app’s counts as a failure', async () => {
  download.mockResolvedValueOnce()
  // The download succeeds here; `run` turns the installer's `false` into an error and so ends like
  // a failed download.
  install.mockResolvedValueOnce(false)
  const transfer = new PackageTransfer()
  expect(await transfer.run(release)).toBe(false)
  expect(transfer.state).toBe('failed')
})

test('without a network a transfer fails, and its late events don’t disturb the next one', async () => {
  let disconnect = () => {}
  // Keeps the latest listener so that the test can cut the network at a chosen moment.
  jest.spyOn(network, 'onChange').mockImplementation((listener) => {
    disconnect = () => listener({ connected: false, type: 'none' })
    return () => {}
  })
  // Entry 0 finishes the first download and entry 1 the second, which lets the abandoned one end
  // after its successor has started.
  const finishDownload: (() => void)[] = []
  download.mockImplementation(() => new Promise((resolve) => finishDownload.push(resolve)))
  install.mockResolvedValue(true)
  const transfer = new PackageTransfer()
  const first = transfer.run(release)
  // `run` waits for the network state before it downloads; this lets it get that far.
  await Promise.resolve()
  const [, , former] = download.mock.lastCall!
  former?.onProgress?.(40, 100)
  expect(transfer.progress).toBe(40)
  disconnect()
  expect([transfer.state, transfer.progress, former?.signal?.aborted]).toEqual(['failed', 0, true])

  const second = transfer.run(release)
  await Promise.resolve()
  former?.onProgress?.(90, 100)
  finishDownload[0]()
  // The first transfer ends without installing, and the 90 it reported late hasn't replaced the
  // second one's 0.
  expect([await first, install.mock.calls.length, transfer.progress]).toEqual([false, 0, 0])
  finishDownload[1]()
  expect([await second, install.mock.calls.length]).toEqual([true, 1])
})

test('a stalled transfer is given up', async () => {
  // Has to come before `run`, so that the timeout is created with the fake clock.
  jest.useFakeTimers()
  download.mockReturnValueOnce(new Promise(() => {}))
  const transfer = new PackageTransfer()
  const end = transfer.run(release)
  await jest.advanceTimersByTimeAsync(30_000)
  expect([await end, transfer.state]).toEqual([false, 'failed'])
  jest.useRealTimers()
})
