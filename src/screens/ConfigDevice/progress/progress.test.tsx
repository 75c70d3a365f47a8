/*
 * Tests the progress page with hand-made stores and a fake navigation object. The helper renders
 * the page and returns two controls: one changes the state of the watched appliance, the other
 * plays a focus or blur event. The tests then look at which call changes the page: `replace` on
 * the page's own navigation after a failure, `navigate` on the app-wide one after a success.
 */
import { NavigationContext } from '@react-navigation/native'
import { act, fireEvent, render, screen } from '@testing-library/react'
import { observable, runInAction } from 'mobx'
import { settings } from '@/config/settings'
import { navigation as root } from '@/services/navigation'
import { ConfigState } from '@/services/onboarding/types'
import { StoresContext } from '@/stores/context'
import ConfigProgress from './ConfigProgress'

// The ring's animation only runs in a browser: here a button stands for its end.
jest.mock('./ProgressRing', () => ({
  ProgressRing: ({ state, onFull }: { state: number; onFull: () => void }) => (
    <button type="button" onClick={onFull}>
      {state}
    </button>
  ),
}))

const { Processing, Success, Failure } = ConfigState
const { productKey } = settings.products.pumpR86
const device = { mac: 'AA01', productKey }

function open() {
  const listeners: Record<string, () => void> = {}
  let isFocused = true
  const navigation = {
    replace: jest.fn(),
    isFocused: () => isFocused,
    addListener: (event: string, listener: () => void) => {
      // Keeps one listener per event name; a second one for the same event would replace the
      // first.
      listeners[event] = listener
      return () => {}
    },
  }
  // Observable, so that components which observe the item notice when `end` changes its state.
  const item = observable({ ...device, configState: Processing as ConfigState })
  const connectState = {
    deviceList: [item],
    // Returns a plain copy made at the time of the call. Changes to that copy don't reach the item
    // in `deviceList`, and later changes to the item don't reach the copy.
    find: () => ({ ...item }),
    release: jest.fn(),
  }
  const configWifi = { update: jest.fn(), saveNames: jest.fn() }
  const stores = { connectState, configWifi, language: observable({ key: 'en' }) }
  render(
    <NavigationContext.Provider value={navigation as never}>
      <StoresContext.Provider value={stores as never}>
        <ConfigProgress navigation={navigation as never} route={{ params: device } as never} />
      </StoresContext.Provider>
    </NavigationContext.Provider>,
  )
  // `void` drops the item that Object.assign returns, so the callback given to `act` has no
  // result.
  const end = (configState: ConfigState) =>
    act(() => void runInAction(() => Object.assign(item, { configState })))
  const focus = (isNow: boolean) =>
    act(async () => {
      // Set before the listener runs, so a listener that asks `isFocused` gets the new answer.
      isFocused = isNow
      listeners[isNow ? 'focus' : 'blur']()
    })
  return { navigation, end, focus }
}

const navigate = jest.fn()
beforeEach(() => {
  // All tests share this mock, and without clearing it, calls from an earlier test would count in
  // the next one.
  navigate.mockClear()
  jest.spyOn(root, 'navigate').mockImplementation(navigate)
  // The failure test expects the name and `resetSsid` of the first route among the parameters of
  // the failure page.
  jest.spyOn(root, 'routes').mockReturnValue([
    { key: 'list', name: 'DiscoverDevices', params: { resetSsid: 1 } },
    { key: 'progress', name: 'BleConnectProgress' },
  ])
})

test('a failure opens its page once, with the page to go back to', () => {
  const { navigation, end } = open()
  end(Failure)
  expect(navigation.replace).toHaveBeenCalledTimes(1)
  expect(navigation.replace).toHaveBeenCalledWith(
    'ConfigDeviceFail',
    expect.objectContaining({ goBackRouteName: 'DiscoverDevices', resetSsid: 1 }),
  )
})

test('after a success the next page opens when the ring is full, but not while another page is in front', async () => {
  const { end, focus } = open()
  end(Success)
  expect(navigate).not.toHaveBeenCalled()
  await focus(false)
  // The ring fills up while the page is out of focus. The step to the next page has to be
  // remembered and made once when focus returns.
  fireEvent.click(screen.getByRole('button'))
  expect(navigate).not.toHaveBeenCalled()
  await focus(true)
  expect(navigate).toHaveBeenCalledTimes(1)
})
