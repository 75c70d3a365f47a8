/*
 * Turns devices, products and scenes into the entries that widgets store, and reads stored entries
 * back. `readWidgetRecords` fetches the value of one kind and passes it through that kind's
 * reader; the builders go the other way and only return entries, without storing them. Entries for
 * devices share one base, to which either a list of switches or the fields of a single value are
 * added.
 */
import type { IProduct } from '@/config/products/types'
import { widgets } from '@/platform/widgets'
import type { WidgetKind } from '@/platform/widgets/types'
import { getHomeName } from '@/services/homes/names'
import type { DeviceRecord } from '../device/types'
import { fields, filled, id, listOf, number, type Read, record, text } from '../request/readers'
import type {
  ControlItem,
  ControlWidgetRecord,
  SceneWidgetRecord,
  StateItem,
  StateWidgetRecord,
} from './types'

const ofDevice = { mac: filled, productKey: filled }
const optionalFields = { name: text, icon: text, homeName: text, homeId: number }
/**
 * Keyed by `WidgetKind`, so a new kind doesn't compile until it has a reader here.
 */
const READERS: Record<WidgetKind, Read<object>> = {
  control: record({ ...ofDevice, config: listOf(record({ id })) }, optionalFields),
  state: record(
    { ...ofDevice, id },
    { ...optionalFields, title: record({}, { text }), content: listOf(fields) },
  ),
  scene: record({ id: number }, optionalFields),
}

/** The stored entries for one kind of widgets; undefined when there is no list. */
export async function readWidgetRecords(kind: WidgetKind): Promise<any[] | undefined> {
  const stored = await widgets.read(kind)
  // A missing value is handed on as it is. An empty list is truthy and goes through the reader, so
  // callers can tell the two apart.
  return stored && listOf(READERS[kind])(stored)
}

interface Home {
  id: number
  name?: string
}

interface Scene {
  id: number
  name?: string
  homeId?: number
  icon?: string
}

const entryOf = ({ did, mac, productKey }: DeviceRecord, product: IProduct | undefined) => ({
  did,
  mac,
  productKey,
  icon: product?.icon,
  offlineIcon: product?.offlineIcon,
  language: product?.language,
})

export const controlRecord = (
  device: DeviceRecord,
  product: IProduct | undefined,
  config: ControlItem[],
): ControlWidgetRecord => ({ ...entryOf(device, product), config })

/** The icon of `item`, if it has one, replaces the product's. */
export const stateRecord = (
  device: DeviceRecord,
  product: IProduct | undefined,
  item: StateItem,
): StateWidgetRecord => ({ ...entryOf(device, product), ...item })

/** Widget entries for the scenes; those whose home isn't known are left out. */
export const sceneRecords = (scenes: Scene[], homes: Home[]): SceneWidgetRecord[] =>
  scenes.flatMap(({ id, name, homeId, icon }) => {
    // A scene without `homeId` finds no home either, and the empty array makes `flatMap` drop it.
    const home = homes.find((one) => one.id === homeId)
    return home ? { id, name, homeId, homeName: getHomeName(home), icon } : []
  })
