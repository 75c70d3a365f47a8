import { makeAutoObservable } from 'mobx'
import { getDeviceId } from '@/services/device/identity'
import type { DeviceRecord } from '@/services/device/types'
import { getProductName } from '@/services/products/productService'
import type { RequestResult } from '@/services/request/types'
import { bindDevice } from '@/services/rest/device'
import type { RoomRecord } from '@/services/rest/homes'
import * as api from '@/services/rest/homes'
import { connect } from '@/services/sdk/deviceManager'
import { whileLoading } from '@/services/toast'
import type { RootStores } from '../registry'

const emptyRoom = () => ({ icon: 'woshi', name: '', devices: [] as string[], groupIds: [] as number[] })

const withoutFirst = <T>(list: T[], entry: T) => {
  const at = list.indexOf(entry)
  return list.filter((_, i) => i !== at)
}

/** The rooms of the current home, and the one that is being edited. */
export class RoomsStore {
  /** Shared by all room screens: whoever starts to edit fills or clears it first. */
  edit = emptyRoom()

  private readonly stores: RootStores

  constructor(stores: RootStores) {
    this.stores = stores
    makeAutoObservable<this, 'stores'>(this, { stores: false }, { autoBind: true })
  }

  resetAccount() {
    this.clearEditData()
  }

  get data(): RoomRecord[] {
    return this.stores.homes.curHome.rooms ?? []
  }

  // The room that is being edited

  clearEditData() {
    this.edit = emptyRoom()
  }

  setEditName(name: string) {
    this.edit.name = name
  }

  setEditIcon(icon: string) {
    this.edit.icon = icon
  }

  setEditDevices(snos: string[]) {
    this.edit.devices = [...snos]
  }

  addEditDevice(sno: string) {
    this.edit.devices.push(sno)
  }

  removeEditDevice(sno: string) {
    this.edit.devices = withoutFirst(this.edit.devices, sno)
  }

  setEditGroups(ids: number[]) {
    this.edit.groupIds = [...ids]
  }

  addEditGroup(id: number) {
    this.edit.groupIds.push(id)
  }

  removeEditGroup(id: number) {
    this.edit.groupIds = withoutFirst(this.edit.groupIds, id)
  }

  // Changes; those with a loading box end when homes and devices have been fetched anew

  addRoom({ homeId }: { homeId: number }) {
    return this.andReload(api.addRoom({ homeId, ...this.edited() }))
  }

  editRoom({ homeId, roomId }: { homeId: number; roomId: number }) {
    return api.editRoom({ homeId, roomId, ...this.edited() })
  }

  deleteRoom(roomId: number) {
    return this.andReload(api.deleteRoom(roomId))
  }

  /** `devices` and `groupIds` are all that the room is to hold. Without a room, one of that name is made. */
  moveDeviceToRoom({
    roomId = 0,
    homeId,
    name,
    devices,
    groupIds,
  }: {
    roomId?: number
    homeId: number
    name?: string
    devices: string[]
    groupIds: number[]
  }) {
    return this.andReload(
      roomId > 0
        ? api.editRoom({ roomId, devices, groupIds })
        : api.addRoom({ homeId, icon: 'OFFICE', name, devices, groupIds }),
    )
  }

  private edited() {
    const { icon, name, devices, groupIds } = this.edit
    return { icon, name, devices: [...devices], groupIds: [...groupIds] }
  }

  private andReload<T>(request: Promise<RequestResult<T>>) {
    const work = async () => {
      const answer = await request
      await this.stores.homes.initUserHomeInfo()
      // A refresh that has begun before the change may still bring the old rooms.
      await this.stores.deviceList.getDeviceList(true)
      return answer
    }
    return whileLoading(work())
  }

  // New devices

  /** Binds a device to the home and gives it its first name. Without a room it goes into the home's first one. */
  async newDevice({ device, room = this.data[0] }: { device: DeviceRecord; room?: RoomRecord }) {
    if (!room) return { success: false } as RequestResult
    const { mac, productKey, remark } = device
    const name = device.name || getProductName(productKey, this.stores.language.key)
    return bindDevice({
      mac,
      productKey,
      remark,
      roomId: room.id,
      homeId: room.homeId,
      name: `${name}-${mac.slice(-4)}`,
    })
  }

  async wifiDeviceBind(device: DeviceRecord) {
    const answer = await this.newDevice({ device })
    if (answer.success) void connect({ ...device, id: device.id || getDeviceId(device) }, 'MQTT')
    return answer
  }

  btDeviceBind(device: DeviceRecord) {
    return this.newDevice({ device })
  }

  lanSubDeviceBind(given: { device: DeviceRecord; room: RoomRecord }) {
    return this.newDevice(given)
  }
}
