/*
 * Renders one device cell against hand-made stores and checks two things: which picture it shows,
 * and how often it renders when the stores change. `show` sets up the product and the panel,
 * mounts the cell in a Profiler and lets pending timers run before a test looks at it. Timers are
 * fake, so delays in the cell pass without real waiting. The stores are built anew for each test,
 * while the product list belongs to a shared service and is overwritten by `show`.
 */
import { act, render, screen } from '@testing-library/react'
import { observable, observableRef, runInAction } from 'mobx'
import { Profiler } from 'react'
import { CapacityState } from '@/services/device/capacity'
import { productService } from '@/services/products/productService'
import { StoresContext } from '@/stores/context'
import { SelectableDeviceCell } from './SelectableDeviceCell'

const { offline, controllable } = CapacityState
/**
 * One name serves as MAC, device id and serial number, so 'A' finds the same device whichever of
 * them is used as the key.
 */
const device = (name: string) => ({ mac: name, deviceId: name, sno: name, productKey: 'maker', name })

let stores: any
const onRender = jest.fn()

beforeEach(() => {
  jest.useFakeTimers()
  onRender.mockClear()
  // Group 7 contains both devices, but only A has a Wi-Fi state. The data map is shallow, so tests
  // replace a whole entry with `set` instead of changing a field inside it.
  stores = {
    homes: { homeGroups: [{ id: 7, name: 'Both', snos: ['A', 'B'] }] },
    deviceData: { data: observable.map({}, { deep: false }) },
    deviceList: observable.object(
      {
        data: [device('A'), device('B')],
        bleCapacityMap: observable.map(),
        wifiCapacityMap: observable.map([['A', controllable]]),
      },
      { data: observableRef },
    ),
  }
})
afterEach(() => jest.useRealTimers())

/**
 * Mounts the cell and returns a function that renders the same tree again with another `checked`.
 * `props` come last and make the cell one of a device or of a group.
 */
async function show(product: object, panel: object | null, props: object) {
  productService.data = [{ productKey: 'maker', m2mProtoc: 'WIFI', icon: 'on.png', ...product }] as never
  stores.templates = { data: new Map(), asyncGetComponent: async () => panel }
  const cell = (checked: boolean) => (
    <StoresContext.Provider value={stores}>
      <Profiler id="cell" onRender={onRender}>
        <SelectableDeviceCell
          id="A"
          productKey="maker"
          width={170}
          checked={checked}
          onPress={() => {}}
          {...props}
        />
      </Profiler>
    </StoresContext.Provider>
  )
  const { rerender } = render(cell(false))
  // The panel arrives through a promise, so the test has to let promises and timers run inside
  // `act` before it reads the picture.
  await act(() => jest.advanceTimersByTimeAsync(500))
  return (checked: boolean) => rerender(cell(checked))
}
const picture = () => document.querySelector('img')?.getAttribute('src')

/**
 * Its icon depends on the state, which shows whether the state reached the panel.
 */
const lamp = { getStateIcon: ({ deviceData }: any) => (deviceData.data.hot ? 'hot.png' : 'cold.png') }
/**
 * A panel that has no picture to offer, so the cell must fall back to another source.
 */
const silent = { getStateIcon: () => '' }
const ofDevice = { deviceId: 'A' }
const ofGroup = { groupId: 7 }
// The columns are the title, changes to the product, the panel, the cell's props, A's Wi-Fi state
// and the expected picture. In the row for the panel of a group, 'cold.png' is expected although A
// is hot: a group's panel isn't given the state of its member.
test.each([
  ['the product', {}, null, ofDevice, controllable, 'on.png'],
  ['the group', { groupIcon: 'group.png' }, silent, ofGroup, controllable, 'group.png'],
  ['a group without a picture', {}, null, ofGroup, controllable, 'on.png'],
  ['the panel', {}, lamp, ofDevice, controllable, 'hot.png'],
  ['the panel, also for a group', { groupIcon: 'group.png' }, lamp, ofGroup, controllable, 'cold.png'],
  [
    'the offline product, whatever the panel says',
    { offlineIcon: 'off.png' },
    lamp,
    ofDevice,
    offline,
    'off.png',
  ],
  ['the product, if there is none for "offline"', {}, silent, ofDevice, offline, 'on.png'],
])('the picture is that of %s', async (_, product, panel, props, wifi, expected) => {
  stores.deviceData.data.set('A', { data: { hot: true }, updateTime: 1 })
  stores.deviceList.wifiCapacityMap.set('A', wifi)
  await show(product, panel, props)
  expect(picture()).toBe(expected)
})

test('a cell rerenders for its own changes only', async () => {
  const check = await show({}, lamp, ofDevice)
  // Counts the renders caused by one change. The count is cleared first, and 500 ms of timers run
  // afterwards so that delayed renders are included.
  const times = async (change: () => void) => {
    onRender.mockClear()
    await act(async () => runInAction(change))
    await act(() => jest.advanceTimersByTimeAsync(500))
    return onRender.mock.calls.length
  }
  const { deviceData, deviceList } = stores
  expect(await times(() => deviceData.data.set('B', { data: { hot: true }, updateTime: 1 }))).toBe(0)
  // A's own data changes here, but the lamp still answers 'cold.png', so the cell must not render.
  // The next change of A turns the icon to 'hot.png' and costs exactly one render.
  expect(await times(() => deviceData.data.set('A', { data: { level: 1 }, updateTime: 1 }))).toBe(0)
  expect(await times(() => deviceList.wifiCapacityMap.set('B', controllable))).toBe(0)
  expect(await times(() => deviceData.data.set('A', { data: { hot: true }, updateTime: 2 }))).toBe(1)
  expect(screen.getByText(/Online/)).toBeTruthy()
  // A device missing from the map counts as offline.
  expect(await times(() => deviceList.wifiCapacityMap.delete('A'))).toBe(1)
  expect(screen.getByText(/Offline/)).toBeTruthy()
  // `checked` comes from the parent as a prop, so it must get through without any change in the
  // stores.
  check(true)
  expect(screen.getByRole('checkbox').getAttribute('aria-checked')).toBe('true')
})
