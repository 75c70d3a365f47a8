/*
 * Runs the hooks for the Wi-Fi and for the search without a page, on mocks of the phone's network,
 * the app's state and the SDK. The listeners that the hooks register are caught in variables
 * called `tell`, through which the tests play the phone's events. The first test follows the
 * credentials from network to network; the second counts requests to the SDK and looks at what
 * reaches the store.
 */
import { act, renderHook } from '@testing-library/react'
import { observable, runInAction } from 'mobx'
import type { ReactNode } from 'react'
import { appLife } from '@/platform/appLife'
import { network } from '@/platform/network'
import type { NetworkState } from '@/platform/network/types'
import { getDeviceList } from '@/services/sdk/deviceManager'
import { getSSIDPassword } from '@/services/wifiPasswords'
import { StoresContext } from '@/stores/context'
import { useSearch } from './useSearch'
import { useWifiCredentials } from './useWifiCredentials'

jest.mock('@/services/sdk/deviceManager')
jest.mock('@/services/wifiPasswords')

test('once a Wi-Fi was confirmed, new appliances get whichever the phone is in', async () => {
  let name: string | undefined = 'Home'
  let tell = (_: NetworkState) => {}
  jest.spyOn(network, 'wifiName').mockImplementation(async () => name)
  jest.spyOn(network, 'onWifi').mockReturnValue(() => {})
  // Unsubscribing puts the empty function back, so `move` reaches the hook only while it is really
  // listening.
  jest.spyOn(network, 'onChange').mockImplementation((listener) => {
    tell = listener
    return () => {
      tell = () => {}
    }
  })
  const passwords: Record<string, string> = { Home: 'sleep-tight', Grandma: 'apple-pie' }
  jest.mocked(getSSIDPassword).mockImplementation(async (wifi) => passwords[wifi] ?? '')
  const { result, rerender } = renderHook(useWifiCredentials, { initialProps: true })
  // The name has to change before the event is sent, because the hook reads it in answer to the
  // event.
  const move = async (to: string | undefined, type: NetworkState['type'] = 'wifi') => {
    name = to
    await act(async () => tell({ connected: true, type }))
    return result.current.credentials
  }

  // Nothing was confirmed yet, so the hook doesn't listen, although the password of this network
  // is known.
  expect(await move('Grandma')).toBeUndefined()
  const home = { wifiSSID: 'Home', key: 'sleep-tight' }
  act(() => result.current.confirm(home))
  const grandma = { wifiSSID: 'Grandma', key: 'apple-pie' }
  expect(await move('Grandma')).toEqual(grandma)
  // No password is known here, so the credentials are dropped rather than kept from the network
  // before. The next line shows that the hook goes on following.
  expect(await move('Café')).toBeUndefined()
  expect(await move('Grandma')).toEqual(grandma)
  expect(await move('<unknown ssid>')).toBeUndefined()
  expect(await move('Home')).toEqual(home)
  // The name still reads as Home; the type of the connection alone has to rule it out.
  expect(await move('Home', 'cellular')).toBeUndefined()
  expect(await move('Home')).toEqual(home)
  // While the question for the Wi-Fi is open, only its answer counts.
  rerender(false)
  expect(await move('Grandma')).toEqual(home)
  rerender(true)
  // A Wi-Fi that was specified stays, even though the hook is told to follow. The result also
  // carries the flag, hence `toMatchObject`.
  act(() => result.current.confirm({ ...home, useSpecifiedWifi: true }))
  expect(await move('Grandma')).toMatchObject(home)
})

test('the search pauses while another page is in front, and finally removes finished appliances from the list', async () => {
  jest.useFakeTimers()
  const deviceList = observable({ sdkBleDevices: ['a pump'], getDeviceList: jest.fn() })
  const connectState = { removeFinishedDevices: jest.fn(), syncSdkDevices: jest.fn() }
  const homes = { initUserHomeInfo: jest.fn() }
  let tell = (_: 'active' | 'background') => {}
  jest.spyOn(appLife, 'onStateChange').mockImplementation((listener) => {
    tell = listener
    return () => {}
  })
  const wrapper = ({ children }: { children: ReactNode }) => (
    <StoresContext.Provider value={{ deviceList, connectState, homes } as never}>
      {children}
    </StoresContext.Provider>
  )
  const { rerender, unmount } = renderHook(useSearch, { initialProps: true, wrapper })
  const requestsAfter = (seconds: number) => {
    jest.advanceTimersByTime(seconds * 1000)
    return jest.mocked(getDeviceList).mock.calls.length
  }
  // One request at once, then one after 10 and one after 20 seconds: three within 25.
  expect([requestsAfter(0), requestsAfter(25)]).toEqual([1, 3])
  rerender(false)
  expect(requestsAfter(60)).toBe(3)
  rerender(true)
  // Coming back into view asks at once instead of waiting for the next interval.
  expect(requestsAfter(0)).toBe(4)

  // After a return to the app the SDK sees no appliances at first.
  tell('background')
  tell('active')
  runInAction(() => {
    deviceList.sdkBleDevices = []
  })
  // The sole call is the one from the start. The empty list was held back, so the store doesn't
  // lose its appliances.
  expect(connectState.syncSdkDevices.mock.calls).toEqual([[['a pump']]])
  runInAction(() => {
    deviceList.sdkBleDevices = ['a pump', 'a maker']
  })
  // The pause after the return ends after three seconds and passes on the list as it is by then.
  requestsAfter(3)
  expect(connectState.syncSdkDevices).toHaveBeenLastCalledWith(['a pump', 'a maker'])
  // The refresh on leaving goes to the `getDeviceList` of the store, which isn't counted here, so
  // the number has to stand still.
  const before = requestsAfter(0)
  unmount()
  expect(requestsAfter(60)).toBe(before)
  expect(connectState.removeFinishedDevices).toHaveBeenCalledTimes(1)
})
