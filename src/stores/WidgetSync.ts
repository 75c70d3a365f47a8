/*
 * Fills the control, state and scene widgets from the user's devices and scenes, as long as the
 * user hasn't chosen their content. `synchronizeWidget` reads the stored choices first, since
 * `isChosen` is asked before a widget is filled, then does the devices and after them the scenes.
 * If `readChoices` returns true, it also refills the device widgets for a while when the number of
 * devices changes. A session number taken at the start ends a run that outlives its log-in.
 */
import { reaction } from 'mobx'
import { appEvents } from '@/config/events'
import { globals, isLoggedIn } from '@/config/globals'
import { supportControlWidget, supportSceneWidget, supportStateWidget } from '@/config/templateAccess'
import { isIPhone } from '@/platform/phoneSystem'
import { widgets } from '@/platform/widgets'
import { getDeviceId } from '@/services/device/identity'
import type { DeviceRecord } from '@/services/device/types'
import { getItemForPk } from '@/services/products/productService'
import { isChosen, readChoices } from '@/services/widgets/choices'
import { controlRecord, sceneRecords, stateRecord } from '@/services/widgets/records'
import type { ControlWidgetRecord } from '@/services/widgets/types'
import type { RootStores } from './registry'

export const MOST_ENTRIES = 16
/** On Android a widget shows items, not devices. */
export const MOST_ANDROID_ITEMS = 12

/** Milliseconds for which new devices are added. Later ones are added at the next start. */
const WATCH_TIME = 20_000

type Stores = Pick<RootStores, 'deviceList' | 'scenes' | 'homes'>

/** Falls back to the device's connections, since the cloud's record may lack `isOnline`. */
export function isOnline(
  { wifiCapacityMap, bleCapacityMap }: Stores['deviceList'],
  device: DeviceRecord,
): boolean {
  const id = getDeviceId(device)
  // Only a null or undefined `isOnline` leads to the maps; a plain `false` stays, even if a
  // connection exists.
  return device.isOnline ?? Boolean(wifiCapacityMap.get(id) || bleCapacityMap.get(id))
}

/** Fills the widgets that the user hasn't set up with the user's devices and scenes. */
export async function synchronizeWidget(stores: Stores) {
  const { session } = globals
  const isCurrent = () => isLoggedIn() && session === globals.session
  const isFirst = await readChoices()
  if (!isCurrent()) return
  if (isFirst) watchDevices(stores, isCurrent)
  await fillDevices(stores)
  await fillScenes(stores, isCurrent)
}

function watchDevices(stores: Stores, isCurrent: () => boolean) {
  // A MobX reaction skips the initial value, so the first fill is left to `synchronizeWidget`. It
  // compares lengths: swapping one device for another starts no refill, and an emptied list leaves
  // the widgets as they are.
  const stop = reaction(
    () => stores.deviceList.data.length,
    (count) => {
      if (!isCurrent()) stop()
      else if (count) void fillDevices(stores)
    },
  )
  setTimeout(stop, WATCH_TIME)
}

/** Nothing is awaited between `isChosen` and the save: otherwise the user's choice could be overwritten. */
async function fillDevices({ deviceList }: Stores) {
  const reached = (device: DeviceRecord) => Number(isOnline(deviceList, device))
  // Sorts a copy, because `sort` would reorder the store's own array. Equal devices keep their
  // order: with A0 unreachable, A0, A1, A2 becomes A1, A2, A0.
  const devices = [...deviceList.data].sort((a, b) => reached(b) - reached(a))
  await Promise.all([fillControls(devices), fillStates(devices)])
}

async function fillControls(devices: DeviceRecord[]) {
  if (!supportControlWidget() || isChosen('control')) return
  const records = devices.flatMap((device) => {
    const product = getItemForPk(device.productKey)
    const items = product?.convenientControl
    return items?.length ? controlRecord(device, product, items) : []
  })
  const shown = isIPhone() ? records.slice(0, MOST_ENTRIES) : firstItems(records)
  if (!shown.length) return
  await widgets.save('control', shown)
  if (isIPhone()) appEvents.emit('CtrlDeviceSynchronizeFinishEvent')
}

function firstItems(records: ControlWidgetRecord[]) {
  // Counts down over the records: with three of 5 items, 12 goes to 7, 2 and 0, and they get 5, 5
  // and 2 items. Later records get an empty slice and are dropped.
  let room = MOST_ANDROID_ITEMS
  return records.flatMap((record) => {
    const config = record.config.slice(0, room)
    room -= config.length
    return config.length ? { ...record, config } : []
  })
}

async function fillStates(devices: DeviceRecord[]) {
  if (!supportStateWidget() || isChosen('state')) return
  // Gives one record for each item, so a device with three items takes three of the 16 entries.
  const records = devices.flatMap((device) => {
    const product = getItemForPk(device.productKey)
    return (product?.convenientState ?? []).map((item) => stateRecord(device, product, item))
  })
  if (!records.length) return
  await widgets.save('state', records.slice(0, MOST_ENTRIES))
  appEvents.emit('StateDeviceSynchronizeFinishEvent')
}

async function fillScenes({ scenes, homes }: Stores, isCurrent: () => boolean) {
  // Asked before loading too, so that no scenes are requested for a widget that won't be filled.
  if (!supportSceneWidget() || isChosen('scene')) return
  await scenes.queryAllManualScenes()
  // The user may have made a choice or logged out meanwhile.
  if (!isCurrent() || isChosen('scene')) return
  const records = sceneRecords(scenes.allManualData, homes.data)
  if (!records.length) return
  await widgets.save('scene', records.slice(0, MOST_ENTRIES))
  appEvents.emit('SceneSynchronizeFinishEvent')
}
