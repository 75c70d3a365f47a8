import { act, fireEvent, render, screen } from '@testing-library/react'
import { observable } from 'mobx'
import type { ComponentType } from 'react'
import { ConfigState } from '@/services/onboarding/types'
import { BleConnectStateStore } from '@/stores/BleConnectStateStore'
import { StoresContext } from '@/stores/context'
import BleConnectProgress from './BleConnectProgress'
import WifiConfigProgress from './WifiConfigProgress'

// Whether the ring fills is seen in a browser.
jest.mock('./ProgressRing', () => ({
  ProgressRing: ({ state, onFull }: { state: number; onFull: () => void }) => (
    <button type="button" onClick={onFull}>
      {state}
    </button>
  ),
}))
jest.mock('@/services/products/productService')

const device = { mac: 'AA01', productKey: 'maker', name: 'Maker', sno: 's1', did: 'd1' }

function open(Page: ComponentType<any>, stores: object, params?: object) {
  const navigation = { replace: jest.fn(), popToTop: jest.fn() }
  const page = render(
    <StoresContext.Provider value={{ language: observable({ key: 'en' }), ...stores } as never}>
      <Page navigation={navigation} route={{ params }} />
    </StoresContext.Provider>,
  )
  return { navigation, ...page }
}

test.each([
  ['success, once the ring is full', 'markSuccess', 'onSuccess'],
  ['failure at once', 'markFailure', 'onFailure'],
  ['nothing when somebody leaves in between', undefined, undefined],
] as const)('whoever connects over Bluetooth is told of %s', (_, outcome, expected) => {
  const bleConnectState = new BleConnectStateStore()
  const handlers = { onSuccess: jest.fn(), onFailure: jest.fn() }
  bleConnectState.start(device, handlers)
  const { unmount, navigation } = open(BleConnectProgress, { bleConnectState })
  if (outcome) act(() => bleConnectState[outcome]())
  if (outcome !== 'markFailure') {
    expect(handlers.onSuccess).not.toHaveBeenCalled()
    if (outcome) fireEvent.click(screen.getByRole('button'))
  }
  // The page doesn't begin anew while its caller makes up its mind.
  const end = { markSuccess: ConfigState.Success, markFailure: ConfigState.Failure }
  if (outcome) expect(screen.getByRole('button').textContent).toBe(`${end[outcome]}`)
  unmount()
  expect(bleConnectState.device).toBeNull()
  for (const name of ['onSuccess', 'onFailure'] as const) {
    expect(handlers[name]).toHaveBeenCalledTimes(name === expected ? 1 : 0)
  }
  if (!expected) return
  const [given] = handlers[expected].mock.lastCall!
  expect(given.device).toEqual(device)
  given.go('DeviceNaming', { devices: [] })
  expect(navigation.replace).toHaveBeenCalledWith('DeviceNaming', { devices: [] })
})

function queue() {
  const item = { ...device, did: '', configState: ConfigState.Processing }
  const connectState = observable({
    deviceList: [{ ...item, mac: 'BB02' }, item],
    wifiOnboardingMilestone: 1,
    removeFinishedDevices: () => connectState.deviceList.splice(1),
    end: (configState: ConfigState) => Object.assign(connectState.deviceList[1], { configState }),
  })
  return connectState
}

test('a failure over Wi-Fi leads once to its page, which goes on counting the ways back', () => {
  const connectState = queue()
  const { navigation } = open(WifiConfigProgress, { connectState }, { ...device, retry: 2, resetSsid: 1 })
  act(() => void connectState.end(ConfigState.Failure))
  expect(navigation.replace).toHaveBeenCalledTimes(1)
  expect(navigation.replace).toHaveBeenCalledWith(
    'ConfigDeviceFail',
    expect.objectContaining({ goBackRouteName: 'DiscoverDevices', retry: 2, resetSsid: 1 }),
  )
})
