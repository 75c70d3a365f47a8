/*
 * Drives a `ScanTool` against the real store registry, with the cloud and SDK modules mocked. The
 * onboarding mode's `startConfig` never settles, so appliances can only reach the tool through
 * `deviceCacheList`. Fake timers also move `Date.now()`, which the tool compares with its start
 * time, so they must be on before a search begins.
 */
import { runInAction } from 'mobx'
import type { DeviceRecord } from '@/services/device/types'
import type { OnboardingMode } from '@/services/onboarding/types'
import * as cloud from '@/services/rest/device'
import * as sdk from '@/services/sdk/deviceManager'
import { stores } from '../registry'
import { ScanTool } from './ScanTool'

jest.mock('@/services/rest/device')
jest.mock('@/services/rest/homes')
jest.mock('@/services/sdk/deviceManager')

const inNetwork = (mac: string): DeviceRecord => ({
  mac,
  productKey: 'pk',
  did: mac,
  isLAN: true,
  isBind: false,
})
const pass = (seconds: number) => jest.advanceTimersByTimeAsync(seconds * 1000)
const bound = () => jest.mocked(cloud.bindDevice).mock.calls.map(([{ mac }]) => mac)
const see = (...macs: string[]) => stores.deviceCacheList.setCache(macs.map(inNetwork))

let tool: ScanTool
function search(type: OnboardingMode['type']) {
  tool = new ScanTool(stores, {
    configModel: { type, startConfig: () => new Promise(() => {}), endConfig() {} } as never,
  })
  void tool.scan()
}

beforeEach(() => {
  jest.useFakeTimers()
  jest.clearAllMocks()
  stores.resetAccount()
  runInAction(() => {
    stores.homes.data = [{ id: 1, rooms: [{ id: 10, homeId: 1 }] }] as never
    stores.homes.current = 1
  })
  jest.mocked(sdk.getDeviceList).mockResolvedValue({ success: true, data: [] })
  jest.mocked(cloud.getUserDeviceList).mockResolvedValue({ success: true, code: 200, data: [] })
  jest.mocked(cloud.bindDevice).mockResolvedValue({ success: false, code: 500 })
})
afterEach(() => {
  tool.stopScan()
  jest.useRealTimers()
})

// `WAVE_CAST` holds back what is seen in the first 8 seconds: EARLY, seen at 5, is still skipped
// at 9 and bound when the list is cleared at 25. `LAN` has a limit of 0, so nothing is held back.
test.each<[OnboardingMode['type'], string[], string[]]>([
  ['WAVE_CAST', ['LATE'], ['EARLY', 'LATE']],
  ['LAN', ['EARLY', 'LATE'], ['EARLY', 'LATE']],
])('with %s, appliances that answer implausibly early are bound later', async (type, soon, later) => {
  search(type)
  await pass(5)
  see('EARLY')
  await pass(4)
  see('EARLY', 'LATE')
  await pass(1)
  expect([...new Set(bound())].sort()).toEqual(soon)
  await pass(16)
  expect([...new Set(bound())].sort()).toEqual(later)
})

test('three appliances are bound at a time, none twice, and a refused one is given up after ten tries', async () => {
  // Keeps each binding open until the test answers it, so that the limit of three shows.
  const answers: ((answer: any) => void)[] = []
  jest.mocked(cloud.bindDevice).mockImplementation(() => new Promise((resolve) => answers.push(resolve)))
  search('LAN')
  see('A', 'B', 'C', 'D', 'E')
  see('A', 'B', 'C', 'D', 'E', 'F')
  await pass(2)
  expect(bound()).toEqual(['A', 'B', 'C'])
  answers[0]({ success: false })
  await pass(2)
  expect(bound().slice(3)).toEqual(['D'])
  tool.stopScan()

  jest.mocked(cloud.bindDevice).mockClear().mockResolvedValue({ success: false, code: 500 })
  // `WAVE_CAST` would clear the counts every 30 seconds and so allow more than ten tries within
  // this minute.
  search('LAN')
  see('A')
  await pass(60)
  expect(bound()).toHaveLength(10)
})
