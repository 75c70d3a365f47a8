import { makeAutoObservable, runInAction } from 'mobx'
import { getDeviceId, isSameDevice } from '@/services/device/identity'
import type { DeviceIdentity, DeviceRecord } from '@/services/device/types'
import { getProductName } from '@/services/products/productService'
import { requestsInOrder } from '@/services/request/inSession'
import type { RequestResult } from '@/services/request/types'
import { bindDevice } from '@/services/rest/device'
import type { RoomRecord } from '@/services/rest/homes'
import * as api from '@/services/rest/homes'
import { connect } from '@/services/sdk/deviceManager'
import { whileLoading } from '@/services/toast'
import type { RootStores } from '../registry'
import { contentOf, contentToSend, draftOf, type RoomDraft, rebase, revert } from './roomDraft'

const withoutFirst = <T>(list: T[], entry: T) => {
  const at = list.indexOf(entry)
  return list.filter((_, i) => i !== at)
}

const union = <T>(...lists: T[][]) => [...new Set(lists.flat())]

/**
 * The rooms of the current home, and the one that is being edited. The server takes the members of a room as a whole:
 * they are only written on top of a list of homes that was loaded since a room page came into sight, so that what
 * others have put there stays.
 */
export class RoomsStore {
  /** The room that is being edited, shared by all its screens: whoever begins holds a room or clears it first. */
  private draft = draftOf(0)

  readonly #stores: RootStores
  readonly #next = requestsInOrder()
  /** The homes as asked for since a room page came into sight; nothing when they have to be asked for anew. */
  #loaded: Promise<RequestResult> | undefined
  /** Counts the lists of homes that have come. */
  #version = 0

  constructor(stores: RootStores) {
    this.#stores = stores
    makeAutoObservable(this, {}, { autoBind: true })
  }

  resetAccount() {
    this.clearEditData()
    this.#loaded = undefined
  }

  // The room that is being edited

  get edit() {
    return this.draft.edit
  }

  /** What the server has of it, as far as is known. */
  get saved() {
    return this.draft.saved
  }

  clearEditData() {
    this.draft = draftOf(this.#version)
  }

  /** The room of the draft, or one that is still to be made, keeps what was changed in it. */
  holdRoom(roomId?: number) {
    if (this.draft.id === roomId) return
    this.draft = draftOf(this.#version, roomId ? this.#stores.homes.getRoom(roomId) : undefined, roomId)
  }

  setEditName(name: string) {
    this.edit.name = name
  }

  setEditIcon(icon: string) {
    this.edit.icon = icon
  }

  addEditDevice(sno: string) {
    this.edit.devices.push(sno)
  }

  removeEditDevice(sno: string) {
    this.edit.devices = withoutFirst(this.edit.devices, sno)
  }

  addEditGroup(id: number) {
    this.edit.groupIds.push(id)
  }

  removeEditGroup(id: number) {
    this.edit.groupIds = withoutFirst(this.edit.groupIds, id)
  }

  // The homes on which changes are written

  /** For room pages, whenever they come into sight: what is on its way is saved first. */
  refresh() {
    return this.load(this.#next(async () => ({ success: true })))
  }

  /** Never overlaps with changes of the draft, which wait for the latest one. */
  private load(after: Promise<unknown> = Promise.resolve()) {
    const loaded = after.then(this.#stores.homes.initUserHomeInfo).then((answer) => {
      if (answer.success) this.#version += 1
      else if (this.#loaded === loaded) this.#loaded = undefined
      this.rebase(this.draft)
      return answer
    })
    this.#loaded = loaded
    return loaded
  }

  private rebase(draft: RoomDraft) {
    const room = draft.id !== undefined && this.#stores.homes.getRoom(draft.id)
    if (!room || draft.version === this.#version) return
    draft.version = this.#version
    rebase(draft, contentOf(room))
  }

  // Changes, one after the other; those with a loading box end when homes and devices have been fetched anew

  addRoom({ homeId }: { homeId: number }) {
    return this.change(() => api.addRoom({ homeId, ...contentToSend(this.draft) }))
  }

  /** Sends the draft as it is when its turn comes. What can't be saved is back as it was. */
  editRoom({ homeId }: { homeId: number }): Promise<RequestResult> {
    const { draft } = this
    const loaded = this.#loaded ?? this.refresh()
    const { id: roomId = 0, failures } = draft
    return this.#next(async () => {
      // It was put back together with an earlier change, of which the user has heard.
      if (failures !== draft.failures) return { success: false, isStale: true }
      const { success } = await loaded
      this.rebase(draft)
      const sent = contentToSend(draft)
      const isThere = success && this.#stores.homes.getRoom(roomId)
      const answer = isThere ? await api.editRoom({ homeId, roomId, ...sent }) : { success: false }
      runInAction(() => {
        if (answer.success) draft.saved = sent
        else revert(draft, sent)
      })
      // The server may have saved it all the same.
      if (isThere && !answer.success) void this.refresh()
      return answer
    })
  }

  deleteRoom(roomId: number) {
    return this.change(() => api.deleteRoom(roomId))
  }

  /** Puts what was just added, or is to be moved, beside what stands in a room already. */
  async moveAdded(roomId: number): Promise<RequestResult> {
    const { configWifi, deviceList, homes } = this.#stores
    const { success } = await (this.#loaded ?? this.refresh())
    const room = success && homes.getRoom(roomId)
    const groupIds = configWifi.deviceList.flatMap(({ groupID }) => groupID ?? [])
    const devices = configWifi.deviceList
      .filter(({ groupID }) => !groupID)
      .flatMap((entry) => entry.sno || (deviceList.data.find((one) => isSameDevice(one, entry))?.sno ?? []))
    if (!room || !(devices.length + groupIds.length)) return { success: false }
    const { homeId, name } = room
    const there = contentOf(room)
    const members = {
      devices: union(there.devices, devices),
      groupIds: union(there.groupIds, groupIds),
    }
    const answer = await this.moveDeviceToRoom({ roomId, homeId, name, ...members })
    if (answer.success) deviceList.updateDevicesRoom({ roomId, ...members })
    return answer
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
    return this.change<unknown>(() =>
      roomId > 0
        ? api.editRoom({ roomId, devices, groupIds })
        : api.addRoom({ homeId, icon: 'OFFICE', name, devices, groupIds }),
    )
  }

  private change<T>(request: () => Promise<RequestResult<T>>) {
    const work = async () => {
      const answer = await request()
      // A refresh of the devices that has begun before the change may still bring the old rooms.
      const reloaded = Promise.all([this.load(), this.#stores.deviceList.getDeviceList(true)])
      // Who has waited for a lost answer has waited long enough.
      if (answer.code !== 0) await reloaded
      return answer
    }
    return whileLoading(this.#next(work))
  }

  // New devices

  private known(device: DeviceIdentity) {
    return this.#stores.deviceList.data.find((entry) => isSameDevice(entry, device))
  }

  /** One that is set up again goes back to its room, any other into the home's first one. */
  roomFor(device: DeviceIdentity, homeId = this.#stores.homes.current): RoomRecord | undefined {
    const { rooms = [] } = this.#stores.homes.data.find(({ id }) => id === homeId) ?? {}
    return rooms.find(({ id }) => id === this.known(device)?.roomId) ?? rooms[0]
  }

  /** Binds a device to the home and gives it its first name; one that is set up again keeps its own, and its remark. */
  async newDevice({ device, room = this.roomFor(device) }: { device: DeviceRecord; room?: RoomRecord }) {
    if (!room) return { success: false } as RequestResult
    const { mac, productKey } = device
    const known = this.known(device)
    const firstName = device.name || getProductName(productKey, this.#stores.language.key)
    return bindDevice({
      mac,
      productKey,
      remark: known?.remark ?? device.remark ?? undefined,
      roomId: room.id,
      homeId: room.homeId,
      name: known?.name ?? `${firstName}-${mac.slice(-4)}`,
    })
  }

  async wifiDeviceBind(device: DeviceRecord, room?: RoomRecord) {
    const answer = await this.newDevice({ device, room })
    if (answer.success) void connect({ ...device, id: device.id || getDeviceId(device) }, 'MQTT')
    return answer
  }

  btDeviceBind(device: DeviceRecord, room?: RoomRecord) {
    return this.newDevice({ device, room })
  }

  lanSubDeviceBind(given: { device: DeviceRecord; room: RoomRecord }) {
    return this.newDevice(given)
  }
}
