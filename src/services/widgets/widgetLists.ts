/*
 * Brings stored widget entries in line with the devices and scenes that exist now, and sorts those
 * of devices. Entries without a counterpart are dropped; the others get the present name, written
 * into the given objects themselves, so callers see their entries change.
 */
import { isSameDevice } from '../device/identity'
import type { DeviceIdentity, DeviceRecord } from '../device/types'

interface DeviceList {
  data: DeviceRecord[]
}

interface WidgetEntry extends DeviceIdentity {
  name?: string
  sort?: number
  config?: { sort?: number; [field: string]: any }[]
  [field: string]: any
}

/**
 * A missing `sort` counts as 0; entries with equal values keep their order.
 */
const bySort = (a: { sort?: number }, b: { sort?: number }) => (a.sort ?? 0) - (b.sort ?? 0)

/** The entries whose device is still there, each under the device's present name. */
function existingEntries<T extends WidgetEntry>(entries: T[] | null | undefined, deviceList: DeviceList) {
  return (entries ?? []).filter((entry) => {
    const device = deviceList.data.find((record) => isSameDevice(record, entry))
    if (device) entry.name = device.name
    return device !== undefined
  })
}

/**
 * `filter` has already made a new array, so sorting in place doesn't reorder the caller's.
 */
export const getWidgetConfigList = <T extends WidgetEntry>(
  entries: T[] | null | undefined,
  deviceList: DeviceList,
) => existingEntries(entries, deviceList).sort(bySort)

/**
 * One row for each switch, sorted across all devices by the switch's own `sort`, not the entry's.
 * An entry without `config` gives no row.
 */
export const getWidgetAndroidConfigList = <T extends WidgetEntry>(
  entries: T[] | null | undefined,
  deviceList: DeviceList,
) =>
  existingEntries(entries, deviceList)
    .flatMap((entry) =>
      (entry.config ?? []).map((oneConfig: NonNullable<T['config']>[number]) => ({ ...entry, oneConfig })),
    )
    .sort((a, b) => bySort(a.oneConfig, b.oneConfig))

interface SceneFields {
  id?: any
  name?: string
  icon?: any
}

export const getSceneWidgetList = <T extends SceneFields>(
  entries: T[] | null | undefined,
  scenes: SceneFields[],
) =>
  (entries ?? []).filter((entry) => {
    const scene = scenes.find(({ id }) => id === entry.id)
    // A scene without an icon also clears the entry's old one.
    if (scene) Object.assign(entry, { name: scene.name, icon: scene.icon })
    return scene !== undefined
  })
