/*
 * Tests the home's background work, and the hook that reads values for the home screen, under fake
 * timers and with stores made of simple observables. Fakes for loading, navigating, connecting,
 * links and pop-ups append a word to `steps`, so one array shows both the order and the number of
 * calls. `begin` starts the work and hands back the function that ends it, while `finishLoading`
 * settles the pending load of the homes by hand. Time moves through `later`, which also lets
 * waiting promises go on.
 */
import { act, render } from '@testing-library/react'
import { observable, observableRef, runInAction } from 'mobx'
import { globals } from '@/config/globals'
import { shouldEnterProfileSetup } from '@/services/account/profileSetupGate'
import { CapacityState } from '@/services/device/capacity'
import { openedLink } from '@/services/homeLinks'
import { navigation } from '@/services/navigation'
import { getDeviceList } from '@/services/sdk/deviceManager'
import { StoresContext } from '@/stores/context'
import { HomeWork } from './HomeWork'
import { useHomeValue } from './useHomeValue'

jest.mock('@/services/account/profileSetupGate')
// Not to be confused with the store's method of the same name: this one is called by the refresh
// interval and counted by the mock, the store's writes 'devices' to `steps`.
jest.mock('@/services/sdk/deviceManager')
// Resolves without a real frame, but still as a promise: after `focus` a test needs `await
// later()` before 'homes' can appear.
jest.mock('@/config/utils/frame', () => ({ afterFrame: async () => {} }))

const { offline, online, inPreparation, connecting, controllable } = CapacityState
const pump = { mac: 'A1', productKey: 'pump', deviceId: 'A1pump' }

let stores: any
let steps: string[]
let finishLoading: () => void
const later = (time = 0) => jest.advanceTimersByTimeAsync(time)

beforeEach(() => {
  jest.useFakeTimers()
  steps = []
  globals.token = 'token'
  jest.spyOn(navigation, 'navigate').mockImplementation((name) => void steps.push(name))
  jest.mocked(shouldEnterProfileSetup).mockImplementation(async () => {
    steps.push('profile?')
    return false
  })
  // The device lists are held by reference, so assigning a new array wakes a reaction and changing
  // one in place doesn't. The two capacity maps are plain Maps: filling them wakes nothing.
  stores = {
    homes: observable({ current: 1, columnDirectionData: {}, data: [{}], homeDevices: [pump] }),
    messages: { getSetting: jest.fn() },
    appState: observable({ init: false }),
    deviceCacheList: observable({ cache: [] }),
    deviceList: observable(
      {
        data: [pump],
        sdkBleDevices: [pump],
        bleCapacityMap: new Map(),
        wifiCapacityMap: new Map(),
        getDeviceList: () => void steps.push('devices'),
        connectBleDevice: (device: unknown) => void steps.push(`connect ${JSON.stringify(device)}`),
      },
      { data: observableRef, sdkBleDevices: observableRef, bleCapacityMap: false, wifiCapacityMap: false },
    ),
  }
})
afterEach(() => {
  jest.restoreAllMocks()
  jest.useRealTimers()
})

const openLink = (code: string) => runInAction(() => openedLink.set({ offer: { code, productKey: 'pump' } }))

const begin = () => {
  const work = new HomeWork({
    stores,
    loadHome: () => {
      steps.push('homes')
      return new Promise<void>((resolve) => {
        finishLoading = resolve
      })
    },
    checkPopups: () => void steps.push('pop-ups'),
    onLink: (link) => void steps.push('offer' in link ? link.offer.code : link.page),
  })
  // Reactions that fire immediately run inside `start`, so a waiting link may be in `steps` before
  // `begin` returns. The home isn't in front until a test calls `focus`.
  return { work, end: work.start() }
}

test('the first time, homes come before the profile and that before pop-ups; then only pop-ups', async () => {
  const { work, end } = begin()
  // Not awaited, because it stays pending until `finishLoading` is called.
  void work.focus()
  await later()
  // A second focus during the load doesn't load again, but it does set a pop-up timer. The first
  // focus clears that one when it gets there, so a single check follows.
  void work.focus()
  expect(steps).toEqual(['homes'])
  finishLoading()
  await later(999)
  expect(steps).toEqual(['homes', 'profile?'])
  await later(1)
  expect(steps).toEqual(['homes', 'profile?', 'pop-ups'])
  work.blur()
  void work.focus()
  await later(1000)
  expect(steps.slice(3)).toEqual(['pop-ups'])
  end()
})

test('a new parent fills in the profile, and no pop-up is in the way', async () => {
  // Replaces the fake that writes 'profile?', which is why that step is missing below.
  jest.mocked(shouldEnterProfileSetup).mockResolvedValue(true)
  const { work, end } = begin()
  void work.focus()
  await later()
  finishLoading()
  await later(5000)
  expect(steps).toEqual(['homes', 'ProfileSetupStep1'])
  end()
})

test('the profile is asked for on the home, not over a page that was opened while it loaded', async () => {
  jest.mocked(shouldEnterProfileSetup).mockResolvedValue(true)
  const { work, end } = begin()
  void work.focus()
  await later()
  // The load and the profile question still finish behind the other page; the answer is kept for
  // the next focus.
  work.blur()
  finishLoading()
  await later(5000)
  expect(steps).toEqual(['homes'])
  // Both calls run without waiting for anything. The first navigates and drops the kept answer,
  // the second merely plans pop-ups, so the page opens once.
  for (const _ of 'ab') void work.focus()
  expect(steps).toEqual(['homes', 'ProfileSetupStep1'])
  end()
})

test('the home’s work goes on behind other tabs, and ends with the screen', async () => {
  openLink('first link')
  const { work, end } = begin()
  void work.focus()
  await later()
  work.blur()
  runInAction(() => {
    stores.appState.init = true
  })
  await later(10_000)
  expect(steps).toEqual(['homes', 'first link'])
  expect(getDeviceList).toHaveBeenCalledTimes(1)
  globals.token = undefined
  await later(10_000)
  expect(getDeviceList).toHaveBeenCalledTimes(1)
  // With the token back, a refresh that stays away can be due only to the end of the work.
  globals.token = 'token'

  end()
  // The load comes back after the end: `focus` stops there and doesn't ask for the profile.
  finishLoading()
  await later(20_000)
  expect(steps).toHaveLength(2)
  expect(getDeviceList).toHaveBeenCalledTimes(1)
})

test('the devices are loaded once the SDK knows that one of them is the user’s', () => {
  // With a device in the list nothing would be loaded, as in the other tests.
  stores.deviceList.data = []
  const { end } = begin()
  for (const isBind of [false, true]) {
    runInAction(() => {
      stores.deviceCacheList.cache = [{ ...pump, isBind }]
    })
    expect(steps).toEqual(isBind ? ['devices'] : [])
  }
  end()
})

test('the latest link waits until the user has logged in, and is followed once', async () => {
  stores.appState.init = true
  globals.token = undefined
  const visit = begin()
  openLink('first link')
  // `openedLink` holds one link, so this replaces the first. Both are left alone while there is no
  // token.
  openLink('second link')
  visit.end()
  expect(steps).toEqual([])
  globals.token = 'token'
  // The reaction watches the link and not the log-in, so new work has to start to follow it. It
  // also clears the link, and the next start finds none.
  begin().end()
  const { end } = begin()
  expect(steps).toEqual(['second link'])
  openLink('third link')
  end()
  expect(steps.slice(1)).toEqual(['third link'])
})

// A connection needs a Bluetooth state that is neither empty, offline nor controllable, no Wi-Fi
// state beyond offline, and the home in front. Online with Wi-Fi offline would do, but gives 0 in
// the fourth row because the home isn't in front.
test.each([
  [online, undefined, true, 1],
  [inPreparation, offline, true, 1],
  [connecting, offline, true, 1],
  [online, offline, false, 0],
  [online, inPreparation, true, 0],
  [controllable, offline, true, 0],
  [offline, offline, true, 0],
  [undefined, undefined, true, 0],
])('Bluetooth at %s and Wi-Fi at %s, in front: %s', async (ble, wifi, inFront, connections) => {
  const { work, end } = begin()
  if (inFront) void work.focus()
  stores.deviceList.bleCapacityMap.set('A1pump', ble)
  stores.deviceList.wifiCapacityMap.set('A1pump', wifi)
  // The new array is what starts the delayed reaction, which reads the maps when it runs 1000 ms
  // later. The pump is a copy, as devices are matched by `mac` and `productKey` and not by
  // identity.
  runInAction(() => {
    stores.deviceList.sdkBleDevices = [{ ...pump }]
  })
  await later(999)
  const connects = () => steps.filter((step) => step.startsWith('connect'))
  expect(connects()).toHaveLength(0)
  await later(1)
  expect(connects()).toHaveLength(connections)
  end()
})

test('another home shows at once; other changes are collected and shown together', async () => {
  const drawn: string[] = []
  const watch = {
    read: ({ homes, deviceList }: any) => `${homes.current}: ${deviceList.data.length}`,
    isSame: Object.is,
    delay: 800,
  }
  const HomeValue = () => {
    drawn.push(useHomeValue(watch))
    return null
  }
  render(
    <StoresContext.Provider value={stores}>
      <HomeValue />
    </StoresContext.Provider>,
  )
  const change = (run: () => void) => act(async () => runInAction(run))
  // Two changes within the 800 ms: the value '1: 2' between them is never drawn.
  for (const count of [2, 3]) {
    await change(() => {
      stores.deviceList.data = Array(count).fill(pump)
    })
  }
  expect(drawn).toEqual(['1: 1'])
  await act(() => later(800))
  expect(drawn).toEqual(['1: 1', '1: 3'])
  await change(() => {
    stores.homes.current = 2
  })
  expect(drawn.at(-1)).toBe('2: 3')
})
