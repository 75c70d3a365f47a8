/*
 * Tests the device card: first the functions that choose its badges, as tables, then whole cards
 * rendered with hand-made stores and fake timers. `show` renders a card inside a Profiler, so that
 * `drawn` records its renders, and `report` delivers device data as the store would hold it.
 * `panel` is what the fake template store hands out, and is null unless a test sets it. `later`
 * moves the time on, so that delayed updates land before a card is checked.
 */
import { act, fireEvent, render, screen } from '@testing-library/react'
import { observable, observableRef, runInAction } from 'mobx'
import { Profiler } from 'react'
import { CapacityState } from '@/services/device/capacity'
import type { DeviceRecord } from '@/services/device/types'
import { productService } from '@/services/products/productService'
import { StoresContext } from '@/stores/context'
import { bluetoothLook, wifiLook } from './CapabilityBadges'
import { DeviceCard } from './DeviceCard'

const { offline, online, inPreparation, connecting, controllable } = CapacityState

// The columns are the state, the picture without its prefix, whether it turns, and the action of a
// tap. An undefined state stands for a device that has no entry in the map.
test.each([
  [undefined, 'ble_offline', false, undefined],
  [offline, 'ble_offline', false, undefined],
  [inPreparation, 'ble_offline', false, undefined],
  [online, 'ble_unsel', false, 'connect'],
  [connecting, 'ble_loarding', true, undefined],
  [controllable, 'ble_sel', false, undefined],
])('Bluetooth at %s: %s', (state, picture, turns, press) => {
  // A look leaves `turns` out when the picture stands still; the default makes that comparable
  // with the table's false.
  const { turns: isTurning = false, ...look } = bluetoothLook(state)
  expect([look.picture, isTurning, look.press]).toEqual([`home_icon_${picture}`, turns, press])
  // Busy gives the same look for each state in the table, and no action.
  expect(bluetoothLook(state, true)).toEqual({ picture: 'home_icon_ble_loarding', turns: true })
})

test.each([
  [undefined, offline, 'wifi_offline', false, undefined],
  [online, offline, 'wifi_unsel', false, 'subscribe'],
  [inPreparation, controllable, 'wifi_loading', true, 'subscribe'],
  [connecting, offline, 'wifi_unsel', false, undefined],
  [controllable, online, 'wifi_sel', false, undefined],
  [controllable, controllable, 'wifi_unsel', false, 'disconnect'],
])('Wi-Fi at %s with Bluetooth at %s: %s', (state, ble, picture, turns, press) => {
  const { turns: isTurning = false, ...look } = wifiLook(state, ble)
  expect([look.picture, isTurning, look.press]).toEqual([`home_icon_${picture}`, turns, press])
  // Busy hides the action too, even in the rows that have one otherwise.
  expect(wifiLook(state, ble, true)).toEqual({ picture: 'home_icon_wifi_loading', turns: true })
})

/**
 * The two pictures differ, so the image's source tells whether a card counts its device as online.
 */
const product = (productKey: string, fields: object) => ({
  productKey,
  productSecret: 's',
  icon: 'on.png',
  offlineIcon: 'off.png',
  ...fields,
})
/**
 * One name serves as `mac`, `deviceId` and `sno`, so 'A' finds the device whichever of them a
 * lookup uses.
 */
const device = (name: string, productKey: string, fields = {}) =>
  ({ mac: name, deviceId: name, sno: name, productKey, name, ...fields }) as DeviceRecord

let stores: any
let panel: any
const drawn = jest.fn()
const later = (time: number) => act(() => jest.advanceTimersByTimeAsync(time))

beforeEach(() => {
  jest.useFakeTimers()
  drawn.mockClear()
  panel = null
  // Made anew for each test, because one of them changes a product.
  productService.data = [
    product('pump', { m2mProtoc: 'BLE' }),
    product('maker', { m2mProtoc: 'WIFI', powerAttr: 'none', isLowPower: true }),
  ] as never
  const data = [device('A', 'pump'), device('B', 'maker', { deviceSourceType: 2 })]
  // The lists are observed by reference and reported data isn't made observable inside: a test has
  // to assign a new list or set a new entry to wake a card.
  stores = {
    language: observable({ key: 'en' }),
    homes: { homeGroups: [{ id: 7, name: 'Both', snos: ['A', 'B'] }] },
    templates: { data: new Map(), asyncGetComponent: async () => panel, getComponent: () => panel },
    deviceData: { data: observable.map({}, { deep: false }) },
    deviceList: observable.object(
      {
        data,
        sdkDeviceList: data,
        bleCapacityMap: observable.map<string, number>(),
        wifiCapacityMap: observable.map<string, number>(),
      },
      { data: observableRef, sdkDeviceList: observableRef },
    ),
  }
})
afterEach(() => jest.useRealTimers())

/**
 * The given props come last and override the defaults. A group is therefore shown with the product
 * key 'pump', but without a `deviceId`.
 */
const show = (props: object) =>
  render(
    <StoresContext.Provider value={stores}>
      <Profiler id="card" onRender={drawn}>
        <DeviceCard productKey="pump" boxWidth={170} layout={0} onPress={() => {}} {...props} />
      </Profiler>
    </StoresContext.Provider>,
  )
/**
 * The first image of the document is the device's own picture; those of the badges come after it.
 */
const picture = () => document.querySelector('img')!.getAttribute('src')
const report = (deviceId: string, data: object, updateTime: number) =>
  act(async () => runInAction(() => stores.deviceData.data.set(deviceId, { data, updateTime })))

test('a card rerenders for changes of its own device only', async () => {
  show({ deviceId: 'A' })
  await later(500)
  const { bleCapacityMap, wifiCapacityMap } = stores.deviceList
  expect([picture(), screen.queryByTestId('DEVICE_STATUS')]).toEqual(['off.png', null])

  // Forgets the renders of the first display, so that what follows counts from zero.
  drawn.mockClear()
  act(() => runInAction(() => bleCapacityMap.set('B', controllable)))
  act(() => runInAction(() => wifiCapacityMap.set('B', controllable)))
  await report('B', { power: true }, 1)
  // This is the card's own device, but without a panel nothing on the card shows its battery.
  await report('A', { battery: 3 }, 1)
  await later(500)
  expect(drawn).not.toHaveBeenCalled()

  act(() => runInAction(() => bleCapacityMap.set('A', controllable)))
  await later(200)
  expect(picture()).toBe('on.png')
  act(() =>
    runInAction(() => {
      // A new list with a new record; the name has to arrive although the `deviceId` is the same.
      stores.deviceList.data = [device('A', 'pump', { name: 'Renamed' })]
    }),
  )
  await later(200)
  expect(screen.getByTestId('DEVICE_NAME').textContent).toBe('Renamed')
})

test('an appliance that uses Bluetooth only for its setup is offline without Wi-Fi, even nearby', async () => {
  // Online over Bluetooth alone: for a product with the protocol WIFI the card must still show the
  // offline picture.
  stores.deviceList.bleCapacityMap.set('B', online)
  const open = jest.fn()
  show({ deviceId: 'B', productKey: 'maker', roomId: 3, onPress: open })
  await later(100)
  expect([picture(), screen.getByTestId('DEVICE_STATUS').textContent]).toEqual([
    'off.png',
    'Offline | Shared',
  ])

  // This badge has no action of its own, and a tap on it must not open the device either.
  fireEvent.click(screen.getByTestId('home_icon_wifi_offline'))
  expect(open).not.toHaveBeenCalled()
  fireEvent.click(screen.getByTestId('DEVICE_NAME'))
  // The card hands over the device's record together with the room it was given.
  expect(open).toHaveBeenCalledWith(expect.objectContaining({ deviceId: 'B', roomId: 3 }))
})

test('picture and text of a panel follow its device; when the panel fails, the last picture stays', async () => {
  // Without `hot` there is no picture from the panel, and with `broken` both functions throw, so
  // the reported data decides how the panel behaves.
  panel = {
    getStateIcon: ({ deviceData }: any) => {
      if (deviceData.data.broken) throw new Error('panel')
      return deviceData.data.hot && 'hot.png'
    },
    renderDeviceState: ({ deviceData }: any) => {
      if (deviceData.data.broken) throw new Error('panel')
      return `${deviceData.data.hot ?? '-'}°`
    },
  }
  const warn = jest.spyOn(console, 'warn').mockImplementation(() => {})
  stores.deviceList.wifiCapacityMap.set('B', controllable)
  const { unmount } = show({ deviceId: 'B', productKey: 'maker' })
  await later(100)
  // The panel is there, but no data has been reported yet, so the general status stands.
  expect(screen.getByTestId('DEVICE_STATUS').textContent).toBe('Online | Shared')
  await report('B', { hot: 45 }, 1)
  expect(picture()).toBe('hot.png')

  // With the panel loaded, a new card shows its picture at once.
  unmount()
  // Marks the panel as loaded. The new card can then take it without waiting, which is why the
  // picture is checked before any time has passed.
  stores.templates.data.set('maker', {})
  show({ deviceId: 'B', productKey: 'maker' })
  expect(picture()).toBe('hot.png')
  await later(100)
  expect(screen.getByText('45°')).toBeTruthy()
  // Both functions throw now: the picture stays at the last good one, while the panel's text goes
  // away.
  await report('B', { broken: true }, 2)
  expect(picture()).toBe('hot.png')
  expect(screen.queryByText(/°/)).toBeNull()
  warn.mockRestore()
})

test('a product that borrows another’s panel shows that one’s picture', async () => {
  productService.data[0].useOtherProductTemplate = 'maker'
  // Asked for 'pump' this gives null, so the picture can come only from the panel of 'maker'.
  stores.templates.asyncGetComponent = async ({ productKey }: any) =>
    productKey === 'maker' ? { getStateIcon: () => 'borrowed.png' } : null
  stores.deviceList.bleCapacityMap.set('A', controllable)
  show({ deviceId: 'A' })
  await later(100)
  await report('A', {}, 1)
  expect(picture()).toBe('borrowed.png')
})

test('a group has its own name, no badges, and is online when one member is', async () => {
  show({ groupId: 7 })
  expect([screen.getByTestId('DEVICE_NAME').textContent, picture()]).toEqual(['Both', 'off.png'])
  // Device A still has no state, so B alone turns the group's picture from off to on.
  act(() => runInAction(() => stores.deviceList.wifiCapacityMap.set('B', controllable)))
  await later(200)
  expect(picture()).toBe('on.png')
  expect(screen.queryByTestId(/home_icon/)).toBeNull()
})

test('connecting shows until the call has returned, but no longer than five seconds', async () => {
  // Collects one resolver per call, so that the test decides when and in which order the calls
  // return.
  const answers: (() => void)[] = []
  stores.deviceList.connectBleDevice = () => new Promise<void>((resolve) => answers.push(resolve))
  stores.deviceList.bleCapacityMap.set('A', online)
  show({ deviceId: 'A' })
  const connect = () => fireEvent.click(screen.getByTestId('home_icon_ble_unsel'))
  const isBusy = () => screen.queryByTestId('home_icon_ble_loarding') !== null

  connect()
  // 4990 ms is just under the limit of 5000; the 20 ms after it lead to 5010, past the limit, with
  // the call still open.
  await later(4990)
  expect(isBusy()).toBe(true)
  await later(20)
  expect(isBusy()).toBe(false)

  // The store still says online, so the badge can be tapped again. This starts call 2 with its own
  // five seconds.
  connect()
  // The first call's late answer must not end the second call's spinner.
  answers[0]()
  // One millisecond is enough for the promise's handlers to run, and far from the second call's
  // limit.
  await later(1)
  expect(isBusy()).toBe(true)
  answers[1]()
  await later(1)
  expect(isBusy()).toBe(false)
})
