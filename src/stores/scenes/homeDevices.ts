/*
 * Joins the rooms of the current home with the known devices and the products into the entries
 * that a scene can use. The rooms give the order and the room names, the device list gives the
 * details, and the product gives the icon. An entry that fails one of these lookups is left out.
 */
import { getSecondAreaDefaultName } from '@/config/templateAccess'
import { isSameDevice } from '@/services/device/identity'
import { getItemForPk } from '@/services/products/productService'
import type { SceneDeviceEntry } from '@/services/scenes/types'
import type { RootStores } from '../registry'

/** Devices and groups of the current home that scenes can use, room by room, with the groups after the devices. */
export function getCurrentHomeDevices({
  homes,
  deviceList,
}: Pick<RootStores, 'homes' | 'deviceList'>): SceneDeviceEntry[] {
  const known = deviceList.data
  return (homes.curHome.rooms ?? [])
    .flatMap(({ name: ownName, default: isDefault, devices, groups }): SceneDeviceEntry[] => {
      const roomName = isDefault ? getSecondAreaDefaultName() : ownName
      return [
        ...devices
          .flatMap((device) => known.find((other) => isSameDevice(other, device)) ?? [])
          .map(({ did, sno = '', name, mac, productKey }) => ({
            did,
            sno,
            title: name ?? '',
            roomName,
            mac,
            productKey,
            icon: {},
          })),
        ...groups.flatMap(({ id, name, snos }) => {
          // A group takes its product from its first member, and is left out if that one isn't
          // known. Testing `sno` first keeps a device without one from matching the undefined
          // `snos[0]` of an empty group.
          const first = known.find(({ sno }) => sno && sno === snos[0])
          if (!first) return []
          return {
            sno: String(id),
            title: name,
            roomName,
            productKey: first.productKey,
            icon: {},
            isGroup: true,
          } as const
        }),
      ]
    })
    .flatMap((entry) => {
      const product = getItemForPk(entry.productKey)
      return product ? { ...entry, icon: { uri: product.icon } } : []
    })
}
