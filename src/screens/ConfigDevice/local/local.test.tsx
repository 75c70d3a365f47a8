/*
 * Runs SoftApLoading, NFCLoading and DiscoverDevice from start to outcome on a fake clock, with
 * mocked stores and navigation. `open` renders a page that is in focus at once and returns what a
 * test steers it by: `answerSdk` settles the pending `startConfig`, and `focus` replays the
 * listeners that useFocusEffect registered. `pass` moves the clock and lets promises settle, so a
 * typical test passes 0 ms to reach `startConfig`, answers, then passes the delays. Outcomes are
 * read from the navigation mocks, the stores and the page's text.
 */
import { NavigationContext } from '@react-navigation/native'
import { act, fireEvent, render, screen } from '@testing-library/react'
import { observable } from 'mobx'
import type { ComponentType } from 'react'
import { globals } from '@/config/globals'
import { Toast } from '@/services/toast'
import { getSSIDPassword } from '@/services/wifiPasswords'
import { ScanTool } from '@/stores/connectState/ScanTool'
import { StoresContext } from '@/stores/context'
import DiscoverDevice from './DiscoverDevice'
import NFCLoading from './NFCLoading'
import SoftApLoading from './SoftApLoading'

jest.mock('expo-keep-awake', () => ({
  activateKeepAwakeAsync: async () => {},
  deactivateKeepAwake: async () => {},
}))
jest.mock('@/components/loading/DiscoverLoading', () => ({ DiscoverLoading: () => null, LoadingType: {} }))
jest.mock('@/stores/connectState/ScanTool')
jest.mock('@/services/wifiPasswords')

const device = { mac: 'AA01', productKey: 'warmer', did: 'd1' }
const foundDevice = { ...device, isBind: true, netStatus: 2 }

/** Renders a page that can lose its focus and get it back. */
function open(Page: ComponentType<any>, type: string, product = {}) {
  const listeners: Record<string, () => void> = {}
  const navigation = {
    ...{ replace: jest.fn(), navigate: jest.fn(), goBack: jest.fn(), popToTop: jest.fn() },
    // useFocusEffect runs its effect on mount only if this is true; later runs come from the
    // stored focus listener.
    isFocused: () => true,
    addListener: (event: string, listener: () => void) => {
      listeners[event] = listener
      return () => {}
    },
  }
  // The list starts with an old entry, so the tests that compare the whole list also prove that
  // the page emptied it on mount.
  const configWifi = observable(
    {
      deviceList: [{ ...device, mac: 'OLD' }] as object[],
      NETWORKED_SSID: 'Home',
      // `void` keeps this from returning the removed entries: useHandover returns the result of
      // `clearData` from a layout effect, where React expects a cleanup function or nothing.
      clearData: () => void configWifi.deviceList.splice(0),
      addDevice: (list: object[]) => configWifi.deviceList.push(...list),
      update: jest.fn(),
    },
    {},
    { autoBind: true },
  )
  const deviceCacheList = observable({ cache: [foundDevice] as object[] })
  const rooms = { newDevice: jest.fn(async () => ({ success: true, data: { sno: 's1' } })) }
  const stores = {
    ...{ configWifi, deviceCacheList, rooms },
    language: observable({ key: 'en' }),
    deviceList: { getDeviceList: async () => {} },
    homes: { current: 1, initUserHomeInfo: jest.fn() },
  }
  const answer = Promise.withResolvers<object>()
  const configModel = {
    type,
    productConfig: { productKey: 'warmer', ...product },
    startConfig: jest.fn(() => answer.promise),
    endConfig: jest.fn(),
  }
  const { unmount } = render(
    <NavigationContext.Provider value={navigation as never}>
      <StoresContext.Provider value={stores as never}>
        <Page navigation={navigation} route={{ params: { configModel } }} />
      </StoresContext.Provider>
    </NavigationContext.Provider>,
  )
  const answerSdk = async (result: object) => {
    answer.resolve(result)
    await pass(0)
  }
  const focus = (event: 'focus' | 'blur') => act(() => listeners[event]())
  return { navigation, configWifi, configModel, rooms, homes: stores.homes, answerSdk, focus, unmount }
}

/**
 * With 0 the clock stands still and only due callbacks and promises run; `act` applies the
 * resulting renders.
 */
const pass = (time: number) => act(() => jest.advanceTimersByTimeAsync(time))
const text = () => document.body.textContent

beforeEach(() => {
  jest.useFakeTimers()
  jest.mocked(getSSIDPassword).mockResolvedValue('sleep-tight')
})
afterEach(() => {
  jest.useRealTimers()
  jest.clearAllMocks()
})

const added = { success: true, data: { device } }

// A run lasts 60 000 ms: steps of 600 ms make 100 the last count, steps of 1000 ms make it 60. The
// ticker fails at the first count beyond that, 101 or 61, which is one more step.
test.each([
  ['SOFT_AP', SoftApLoading, 60_000, '100%', 600],
  ['NFC', NFCLoading, 60_000, '(60s)', 1000],
])('%s gives up one step after the last count', async (key, Page, time, shown, step) => {
  const { navigation, configModel } = open(Page, key)
  await pass(time)
  expect(text()).toContain(shown)
  expect(navigation.replace).not.toHaveBeenCalled()
  await pass(step)
  expect(navigation.replace).toHaveBeenCalledWith('ConfigDeviceFail', { configModel, key })
  expect(configModel.startConfig).toHaveBeenCalledWith({
    ...{ wifiName: 'Home', password: 'sleep-tight', timeout: 60 },
  })
})

// The last two columns are the navigation calls expected of SoftApLoading and NFCLoading. Error
// 8318 goes to `onUnanswered` instead of `fail`, so each page reacts to it in its own way.
test.each([
  ['a refusal', { success: false, error: 8201 }, ['replace'], ['replace']],
  ['no answer in time', { success: false, error: 8318 }, [], ['goBack']],
  ['a success', added, ['navigate'], ['navigate']],
])('%s opens the next page', async (_, answer, hotspot, touch) => {
  for (const [Page, expected] of [
    [SoftApLoading, hotspot],
    [NFCLoading, touch],
  ] as const) {
    const { navigation, answerSdk: say, unmount } = open(Page, 'SOFT_AP')
    await pass(0)
    await say(answer)
    // A success waits twice for LIST_DELAY, 200 ms in all, before the choice of a room opens.
    await pass(300)
    const ways = (['replace', 'goBack', 'navigate'] as const).filter(
      (way) => navigation[way].mock.calls.length,
    )
    expect(ways).toEqual(expected)
    unmount()
  }
})

test('an appliance that the cloud refuses is not added, and the failure page says why', async () => {
  const { answerSdk: say, rooms, navigation, configWifi } = open(SoftApLoading, 'SOFT_AP')
  // No time passes after the answer, so this code has to count as final: a refusal that is retried
  // would first wait 2000 ms.
  rooms.newDevice.mockResolvedValue({ success: false, code: 2000045 } as never)
  await pass(0)
  await say(added)
  const reason = expect.objectContaining({ text: expect.stringContaining('another account') })
  expect(navigation.replace).toHaveBeenCalledWith('ConfigDeviceFail', expect.objectContaining({ reason }))
  expect(configWifi.deviceList).toEqual([])
})

test('binding is repeated until the phone reaches the cloud, for a minute at most', async () => {
  // Tries are 2000 ms apart. After 3 failures the fourth try succeeds at 6 s; with 100 failures
  // the try at 58 s is the last, since 58 + 2 is no longer below 60.
  for (const [failures, method] of [
    [3, 'navigate'],
    [100, 'replace'],
  ] as const) {
    const { answerSdk: say, rooms, navigation, unmount } = open(SoftApLoading, 'SOFT_AP')
    for (let i = 0; i < failures; i++) rooms.newDevice.mockResolvedValueOnce({ success: false } as never)
    await pass(0)
    await say(added)
    await pass(10_000)
    expect(navigation.replace).not.toHaveBeenCalled()
    await pass(51_000)
    expect(navigation[method]).toHaveBeenCalledTimes(1)
    unmount()
  }
})

test('an appliance is only bound to the home and account in which adding began, even if these change', async () => {
  const { answerSdk: say, focus, rooms, homes } = open(SoftApLoading, 'SOFT_AP')
  rooms.newDevice.mockResolvedValue({ success: false } as never)
  await pass(0)
  await say(added)
  focus('blur')
  // The home was read when the run began, so the second try still has to name home 1, though the
  // page is out of sight.
  homes.current = 2
  await pass(2000)
  expect(rooms.newDevice.mock.calls).toEqual(Array(2).fill([{ device, homeId: 1 }]))
  // The next try would be due at 4 s; by then the session differs, so the loop ends with a stale
  // answer instead of a third request.
  globals.session += 1
  await pass(60_000)
  expect(rooms.newDevice).toHaveBeenCalledTimes(2)
})

test('an answer that comes after the page was left adds nothing', async () => {
  const { answerSdk: say, focus, rooms, navigation, configModel } = open(SoftApLoading, 'SOFT_AP')
  await pass(0)
  // The blur runs the cleanup, which calls `endConfig` and marks the run as over before the answer
  // arrives.
  focus('blur')
  await say(added)
  await pass(70_000)
  expect([rooms.newDevice.mock.calls, navigation.replace.mock.calls]).toEqual([[], []])
  expect(configModel.endConfig).toHaveBeenCalledTimes(1)
})

test('going back from the choice of a room leads to the first page, and adds nothing twice', async () => {
  const { answerSdk: say, focus, rooms, navigation, configWifi, configModel } = open(SoftApLoading, 'SOFT_AP')
  await pass(0)
  await say(added)
  await pass(300)
  expect(configWifi.deviceList).toEqual([{ ...device, sno: 's1' }])
  focus('blur')
  focus('focus')
  await pass(1000)
  expect(
    [rooms.newDevice, configModel.startConfig, navigation.popToTop].map((one) => one.mock.calls.length),
  ).toEqual([1, 1, 1])
})

const tools = () => jest.mocked(ScanTool).mock.instances

test('appliances that are found at once are listed after three seconds, without those added before', async () => {
  const { configWifi, navigation } = open(DiscoverDevice, 'LAN')
  act(() => void configWifi.addDevice([{ ...device, name: '', sno: 's1' }]))
  await pass(2900)
  // The count moves every 600 ms, so at 2900 ms the last tick was the one at 2400 ms: 4 of 100
  // steps.
  expect(text()).toContain('4%')
  await pass(100)
  expect(text()).toContain('1 device')
  const hint = jest.spyOn(Toast, 'error').mockImplementation()
  fireEvent.click(screen.getByRole('button'))
  expect(hint).toHaveBeenCalled()
  await pass(60_000)
  expect([navigation.replace.mock.calls, navigation.navigate.mock.calls]).toEqual([[], []])
})

test.each([
  ['WAVE_CAST', {}, 'replace'],
  ['LAN', { isGatewayProduct: true }, 'replace'],
  ['WAVE_CAST', { isGatewayProduct: true }, 'goBack'],
] as const)(
  '%s for %j gives up after a minute; each return to the page starts a new search',
  async (type, product, method) => {
    jest.spyOn(Toast, 'info').mockImplementation()
    const { navigation, focus } = open(DiscoverDevice, type, product)
    // This is half of a first search, which the blur cancels: had its timer survived, the page
    // would give up 30 s after the return and not 60 s.
    await pass(30_000)
    focus('blur')
    focus('focus')
    await pass(59_900)
    expect(navigation[method]).not.toHaveBeenCalled()
    await pass(100)
    expect(navigation[method]).toHaveBeenCalledTimes(1)
    expect(tools()).toHaveLength(2)
    expect(tools().every(({ stopScan }) => jest.mocked(stopScan).mock.calls.length)).toBe(true)
  },
)
