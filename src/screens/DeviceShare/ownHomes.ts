import { getSecondAreaDefaultName } from '@/config/templateAccess'
import { getDeviceId, isOwnDevice, isSameDevice } from '@/services/device/identity'
import type { DeviceRecord } from '@/services/device/types'
import { getConfigSupportShareFromPK } from '@/services/products/abilities'
import type { RootStores } from '@/stores/registry'

/** A user's own device, of a product that can be shared. */
export const filterDeviceCanShare = (device: Pick<DeviceRecord, 'deviceSourceType' | 'productKey'>) =>
  isOwnDevice(device) && Boolean(getConfigSupportShareFromPK(device.productKey))

export type OwnRoom = ReturnType<typeof ownHomes>[number]['rooms'][number]

/** The user's own homes with what can be shared in each room. */
export const ownHomes = ({ homes, deviceList }: Pick<RootStores, 'homes' | 'deviceList'>) =>
  homes.data
    .filter(({ owner }) => owner)
    .map(({ id, name, rooms = [] }) => ({
      id,
      name,
      rooms: rooms.map((room) => {
        const devices = room.devices
          .filter(filterDeviceCanShare)
          .flatMap((entry) => deviceList.data.find((device) => isSameDevice(device, entry)) ?? [])
        return {
          id: room.id,
          name: room.default ? getSecondAreaDefaultName() : room.name,
          /** Also true for a room whose appliances can't be shared. */
          isShown: room.default || room.devices.length > 0,
          devices,
          /** Keys that are selected with the room. A room without anything to share has a key of its own. */
          keys: devices.length ? devices.map(getDeviceId) : [`room ${room.id}`],
        }
      }),
    }))
