/*
 * Runs PanelPage against the shared stores, with no component rendered. The mocks redraw and close
 * stand for the screen, so a test can count rerenders and closings. The usual path is to fill the
 * stores, build a page, start it with open(), change the stores, and end it with the function that
 * open() returned. The page throttles most of its reactions, which is why many tests run on fake
 * timers and advance them past the interval. Since the stores and mocks are shared, they are reset
 * before each test.
 */
import { runInAction } from 'mobx'
import { settings } from '@/config/settings'
import { CapacityState } from '@/services/device/capacity'
import type { DeviceRecord } from '@/services/device/types'
import * as cloud from '@/services/rest/device'
import * as sdk from '@/services/sdk/deviceManager'
import { Toast } from '@/services/toast'
import { toastState } from '@/services/toastState'
import { stores } from '@/stores/registry'
import { PanelPage } from './PanelPage'
import { screenProps } from './panelProps'

const { productKey } = settings.products.pumpR86
const mac = 'A4C138000086'
/**
 * The page parameters, the report data and the capacity maps are all looked up by this id, so the
 * device record must carry the same string.
 */
const deviceId = mac + productKey
const device = { mac, productKey, deviceId, sno: 'SN1', isBind: true, name: 'Pump' }

const redraw = jest.fn()
const close = jest.fn()
/**
 * Only builds the page: the constructor reads the device and creates the service. Nothing is
 * followed until open() is called on the result.
 */
const open = (params: object) => new PanelPage(params, { stores, redraw, close })

// clearAllMocks resets call counts only, so the spy on Toast.info is set up again here. The device
// goes in last, since resetAccount would undo it.
beforeEach(() => {
  jest.clearAllMocks()
  jest.spyOn(Toast, 'info').mockImplementation()
  stores.resetAccount()
  stores.deviceList.sdkDeviceList = [device]
})

test('a panel gets copies of what the stores hold, and may change them', () => {
  const page = open({ deviceId })
  const props = screenProps(stores, page, {})
  expect(props).toMatchObject({ device: { name: 'Pump', bleCapacity: { name: 'BLE' } }, canCtrl: true })
  props.device!.name = 'changed'
  expect(stores.deviceList.sdkDeviceList[0].name).toBe('Pump')
  // The share has the serial number, mac and product key of the pump. screenProps reads the stores
  // on each call, so the same page object now gives canCtrl false.
  stores.deviceShare.receiveList = [{ sno: 'SN1', mac, productKey, roleType: 1 } as never]
  expect(screenProps(stores, page, {}).canCtrl).toBe(false)
})

test('until a device has reported its state, its panel gets what was last on, and no other old values', () => {
  jest.useFakeTimers()
  const report = (data: object) => stores.deviceData.deviceReportData({ device, data: { data } })
  report({ power_status: true, start_status: true, light: false, level_2: 900 })
  // Makes the values reported so far old ones. Of these, power_status true still reaches the
  // panel, while light and level_2 are dropped. start_status false and time 5 come from the report
  // that follows.
  stores.deviceData.begin(deviceId)
  report({ start_status: false, time: 5 })
  jest.advanceTimersByTime(20)
  jest.useRealTimers()
  const { deviceData } = screenProps(stores, open({ deviceId }), {})
  expect(deviceData).toMatchObject({ loading: true })
  expect(deviceData?.data).toEqual({ power_status: true, start_status: false, time: 5 })
})

test.each([
  ['a device', { deviceId: 'maker' }],
  ['a group', { groupID: '7' }],
])(
  'opening the panel of %s asks it and the cloud for its state, and a return to the app asks again',
  (_, of) => {
    jest.useFakeTimers()
    const { deviceList } = stores
    const ask = jest.spyOn(cloud, 'sendFullQueryDataApi').mockResolvedValue({ success: true })
    const askCloud = jest.spyOn(cloud, 'getDeviceStatus').mockResolvedValue({ success: true })
    const maker = { ...device, productKey: settings.products.makerN75.productKey, deviceId: 'maker' }
    // The group finds its member through the serial number SN1, and its numeric id 7 has to match
    // the text '7' in the parameters.
    const room = { id: 11, devices: [maker], groups: [{ id: 7, snos: ['SN1'] }] }
    runInAction(() => {
      deviceList.sdkDeviceList = deviceList.data = [maker]
      // askForState requests the status only of a device with a current connection type, and this
      // is the only connection that the test sets up.
      deviceList.wifiCapacityMap.set('maker', CapacityState.controllable)
      stores.homes.data = [{ id: 1, owner: true, rooms: [room] } as never]
      stores.homes.current = 1
    })
    const end = open(of).open()
    expect([ask.mock.calls.length, askCloud.mock.calls.length]).toEqual([1, 1])
    // The page counts a return only if it has already seen a state other than active, so hidden
    // must come before visible.
    for (const visibilityState of ['hidden', 'visible']) {
      Object.defineProperty(document, 'visibilityState', { value: visibilityState, configurable: true })
      document.dispatchEvent(new Event('visibilitychange'))
    }
    // Equals RETURN_DELAY, so the delayed request is just due and raises the count from 1 to 2.
    jest.advanceTimersByTime(1500)
    expect(ask).toHaveBeenCalledTimes(2)
    end()
    jest.restoreAllMocks()
    jest.useRealTimers()
  },
)

test('a pump that was silent when it was connected is asked again when its panel opens', async () => {
  jest.useFakeTimers()
  const ask = jest.spyOn(sdk, 'getDeviceStatus').mockResolvedValue({ success: true })
  stores.deviceList.bleCapacityMap.set(deviceId, CapacityState.controllable)
  stores.deviceData.begin(deviceId)
  const end = open({ deviceId }).open()
  expect(ask).toHaveBeenCalledTimes(1)
  stores.deviceData.deviceReportData({ device, data: { data: { power_status: false } } })
  // The async variant lets promises settle too. The page handles the answer of the device in a
  // then callback, which a synchronous advance would not run.
  await jest.advanceTimersByTimeAsync(20)
  expect(stores.deviceData.getEntry(device)?.loading).toBe(false)
  end()
  ask.mockRestore()
  jest.useRealTimers()
})

test.each<[string, () => void, number]>([
  ['', () => {}, 0],
  [
    ', and again if the device has reported something meanwhile',
    () => stores.deviceData.data.set(deviceId, { data: {} } as never),
    1,
  ],
  [
    ', and again if the device was renamed meanwhile',
    () => (stores.deviceList.sdkDeviceList = [{ ...device, name: 'New' }]),
    1,
  ],
])('a panel is drawn once when it opens%s', (_case, change, again) => {
  const page = open({ deviceId })
  // Falls between the constructor, whose data the first render uses, and open(), which compares
  // that data with the stores again.
  runInAction(change)
  // Ends the page as soon as it has opened. That cancels the throttled reactions, so a counted
  // redraw comes from the comparison inside open().
  page.open()()
  expect(redraw).toHaveBeenCalledTimes(again)
})

test('a group is shown as one device, and rerenders for reports of its members', () => {
  jest.useFakeTimers()
  const members = ['A', 'B', 'C'].map((sno) => ({
    ...device,
    mac: sno,
    deviceId: sno,
    sno,
    netStatus: sno === 'B' ? 2 : 1,
  }))
  // The order B, A differs from the order of the room, and groupDevices must keep it. C is in the
  // room but not in the group.
  const group = { id: 7, name: 'Both', snos: ['B', 'A'] }
  const room = { id: 11, name: 'Bedroom', devices: members, groups: [group] }
  runInAction(() => {
    stores.deviceList.data = members
    stores.homes.data = [{ id: 1, owner: true, rooms: [room] } as never]
    stores.homes.current = 1
  })
  const page = open({ groupID: '7' })
  const end = page.open()
  expect(screenProps(stores, page, {})).toMatchObject({
    device: { name: 'Both', mac: 'B', roomName: 'Bedroom' },
    groupDevices: [{ sno: 'B' }, { sno: 'A' }],
  })
  redraw.mockClear()
  // Needs no timer: the throttle runs its first call at once and holds back only those that follow
  // within the interval.
  runInAction(() => stores.deviceList.wifiCapacityMap.set('A', CapacityState.controllable))
  expect(redraw).toHaveBeenCalledTimes(1)
  const [, { wifiCapacity }] = screenProps(stores, page, {}).groupDevices
  expect(wifiCapacity.state).toBe(CapacityState.controllable)
  redraw.mockClear()
  // Waits 200 ms, twice the data interval of 100, so a redraw held back by the throttle would be
  // counted as well.
  const report = (of: DeviceRecord) => {
    stores.deviceData.deviceReportData({ device: of, data: { data: { level_1: 300 } } })
    jest.advanceTimersByTime(200)
  }
  report(members[2])
  expect(redraw).not.toHaveBeenCalled()
  report(members[0])
  expect(redraw).toHaveBeenCalledTimes(1)
  expect(screenProps(stores, page, {}).groupDeviceData.A).toMatchObject({ data: { level_1: 300 } })
  stores.deviceData.deviceReportData({ device: members[0], data: { data: { start_status: true } } })
  // A now has old values only: level_1 300 is dropped and start_status true is kept, as for a
  // single device.
  stores.deviceData.begin('A')
  expect(screenProps(stores, page, {}).groupDeviceData.A?.data).toEqual({ start_status: true })
  end()
  jest.useRealTimers()
})

// The name 'constructor' checks that inherited members don't count as operations. For a demo
// device, sendCmd is on the page's list of permitted names and reaches the service, while
// deleteDevice is refused before the service is asked.
test.each<[string, object, string, unknown]>([
  ['an operation', { deviceId }, 'checkIsBLE', true],
  ['an unknown name', { deviceId }, 'stopRecord', { success: false }],
  ['a member that every object has', { deviceId }, 'constructor', { success: false }],
  ['a demo device is sent nothing', { isVirtual: true, productKey, mac }, 'sendCmd', {}],
  [
    'a demo device can’t be deleted',
    { isVirtual: true, productKey, mac },
    'deleteDevice',
    { success: false },
  ],
])('a panel calls an operation by its name: %s', (_case, params, name, answer) => {
  const page = open(params)
  expect(page.callService(name, productKey)).toEqual(answer)
  expect(Toast.info).toHaveBeenCalledTimes((answer as any).success === false ? 1 : 0)
})

test('without its device a page closes itself, once, and calls its opener’s callback', () => {
  const callback = jest.fn()
  const page = open({ deviceId: 'unknown', routerParams: { callback } })
  // Without a device there is no service, so open() closes the page at once and returns a function
  // that only calls the callback. The second closeAsMissing() does nothing, as the page is already
  // closing.
  const end = page.open()
  page.closeAsMissing()
  expect(close).toHaveBeenCalledTimes(1)
  end()
  expect(callback).toHaveBeenCalledTimes(1)
})

test('a banner that a panel shows as it closes stays, and its loading box goes', () => {
  jest.useFakeTimers()
  const page = open({ deviceId })
  const end = page.open()
  page.callService('toast', 'loading')
  page.callService('toast', 'success', 'Saved')
  jest.advanceTimersByTime(200)
  end()
  expect([toastState.banner?.text, toastState.loading]).toEqual(['Saved', undefined])
  jest.useRealTimers()
})

test('an open page takes new parameters, and closes when its device is removed', () => {
  const page = open({ deviceId })
  const end = page.open()
  redraw.mockClear()
  // It must be a new object, because setParams ignores the one it already holds.
  page.setParams({ deviceId, routerParams: { alarm: 'hot' } })
  expect([page.service?._routerParams, redraw.mock.calls.length]).toEqual([{ alarm: 'hot' }, 1])
  // followList refreshes only while the list still contains the device. The changed connection
  // makes followConnections refresh, which finds no device and closes the page, so the redraw
  // count stays at 1.
  runInAction(() => {
    stores.deviceList.sdkDeviceList = []
    stores.deviceList.bleCapacityMap.set(deviceId, CapacityState.online)
  })
  expect([close.mock.calls.length, redraw.mock.calls.length]).toEqual([1, 1])
  end()
})

test('when the upper one of two open panels closes, the lower one is active again', () => {
  const { templates, deviceList } = stores
  const lower = open({ deviceId })
  const endLower = lower.open()
  const { current } = templates
  const upper = open({ isVirtual: true, productKey: settings.products.warmerW60.productKey, mac })
  const endUpper = upper.open()
  expect(templates.current).not.toBe(current)
  // The lower page takes the focus before the upper one ends. endUpper() must then leave the
  // active device alone, since it is no longer the upper page's own.
  lower.takeFocus()
  endUpper()
  expect(templates.current).toBe(current)
  expect(deviceList.activeDevice).toMatchObject({ productKey })
  endLower()
  expect(deviceList.activeDevice).toBeUndefined()
})
