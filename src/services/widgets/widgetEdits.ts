/*
 * Edits the lists of widget entries without touching storage or the given list: changes come back
 * as a new list. A device has one control entry with its switches in `config`, but a separate
 * state entry for each value, so the two kinds are searched and edited differently. Adding doesn't
 * look for duplicates; `hasControl` and `hasState` answer that beforehand.
 */
import type { IProduct } from '@/config/products/types'
import { isSameDevice } from '../device/identity'
import type { DeviceIdentity, DeviceRecord } from '../device/types'
import { controlRecord, stateRecord } from './records'
import type { ControlItem, ControlWidgetRecord, StateItem, StateWidgetRecord } from './types'

export const hasControl = (list: ControlWidgetRecord[], device: DeviceIdentity, id: ControlItem['id']) =>
  list.some((record) => isSameDevice(record, device) && record.config.some((item) => item.id === id))

export const hasState = (list: StateWidgetRecord[], device: DeviceIdentity, id: StateItem['id']) =>
  list.some((record) => isSameDevice(record, device) && record.id === id)

export function withControl(
  list: ControlWidgetRecord[],
  device: DeviceRecord,
  product: IProduct | undefined,
  item: ControlItem,
): ControlWidgetRecord[] {
  // The first switch creates the device's entry. Later ones join it, and the icons and language
  // stored there stay as they were.
  if (!list.some((record) => isSameDevice(record, device)))
    return [...list, controlRecord(device, product, [item])]
  return list.map((record) =>
    isSameDevice(record, device) ? { ...record, config: [...record.config, item] } : record,
  )
}

/** Removes an item of a device, and the device with its last item. */
export const withoutControl = (
  list: ControlWidgetRecord[],
  device: DeviceIdentity,
  id: ControlItem['id'],
): ControlWidgetRecord[] =>
  list.flatMap((record) => {
    if (!isSameDevice(record, device)) return record
    // Ids are compared strictly, so 1 and '1' are different items.
    const config = record.config.filter((item) => item.id !== id)
    return config.length ? { ...record, config } : []
  })

/** Writes the new order into the items' `sort`; their places in the records stay. */
export const sortControls = (
  list: ControlWidgetRecord[],
  order: (DeviceIdentity & { oneConfig: ControlItem })[],
): ControlWidgetRecord[] =>
  list.map((record) => ({
    ...record,
    config: record.config.map((item) => {
      // The place in `order` becomes the `sort`: the first item gets 0, the second 1. An item that
      // isn't in `order` yields -1 and keeps its old value.
      const sort = order.findIndex((one) => isSameDevice(one, record) && one.oneConfig.id === item.id)
      return sort < 0 ? item : { ...item, sort }
    }),
  }))

export const withState = (
  list: StateWidgetRecord[],
  device: DeviceRecord,
  product: IProduct | undefined,
  item: StateItem,
) => [...list, stateRecord(device, product, item)]

/**
 * An entry goes only if device and id both match: the device's other values stay, and so does the
 * same id on other devices.
 */
export const withoutState = (list: StateWidgetRecord[], device: DeviceIdentity, id: StateItem['id']) =>
  list.filter((record) => !isSameDevice(record, device) || record.id !== id)
