import { makeAutoObservable, runInAction, toJS } from 'mobx'
import { getDeviceId, isSameDevice } from '@/services/device/identity'
import type { DeviceIdentity, DeviceRecord } from '@/services/device/types'
import { getProductName } from '@/services/products/productService'
import { afterTurns, inTurn } from '@/services/request/inSession'
import type { RequestResult } from '@/services/request/types'
import { bindDevice } from '@/services/rest/device'
import type { HomeRecord, RoomRecord } from '@/services/rest/homes'
import * as api from '@/services/rest/homes'
import { connect } from '@/services/sdk/deviceManager'
import { whileLoading } from '@/services/toast'
import type { RootStores } from '../registry'
import { contentOf, contentToSend, draftOf, type RoomContent, rebase, revert } from './roomDraft'

const withoutFirst = <T>(list: T[], entry: T) => {
  const at = list.indexOf(entry)
  return list.filter((_, i) => i !== at)
}

interface NewDevice {
  device: DeviceRecord
  /** The home that it was picked for; otherwise the current one. */
  homeId?: number
  room?: RoomRecord
  name?: string
}

/** Changes are made one after the other. */
const next = <T extends { success: boolean }>(task: () => Promise<T>) => inTurn('rooms', task)

/** The rooms of the current home, and the one that is being edited. */
export class RoomsStore {
  /** The room that is being edited, shared by all its screens: whoever begins holds a room or clears it first. */
  private draft = draftOf()

  readonly #stores: RootStores

  constructor(stores: RootStores) {
    this.#stores = stores
    makeAutoObservable(this, {}, { autoBind: true })
  }

  resetAccount() {
    this.clearEditData()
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
    this.draft = draftOf()
  }

  /** The room of the draft, or one that is still to be made, keeps what was changed in it. */
  holdRoom(roomId?: number) {
    if (this.draft.id === roomId) return
    this.draft = draftOf(roomId ? this.#stores.homes.getRoom(roomId) : undefined, roomId)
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

  // The homes

  /** Reloads the rooms when a room page is shown, after changes that are still being saved. */
  async refresh() {
    return this.rebase(await afterTurns('rooms', this.#stores.homes.initUserHomeInfo))
  }

  private rebase(answer: RequestResult<HomeRecord[]>) {
    const rooms = answer.success ? answer.data?.flatMap(({ rooms = [] }) => rooms) : []
    const room = rooms?.find(({ id }) => id === this.draft.id)
    if (room) rebase(this.draft, contentOf(room))
    return answer
  }

  // Changes, one after the other; those with a loading box end when homes and devices have been fetched anew

  addRoom({ homeId }: { homeId: number }) {
    return this.change(() => api.addRoom({ homeId, ...contentToSend(this.draft) }))
  }

  /** Sends the draft as it is when its turn comes. What can't be saved is back as it was. */
  editRoom(): Promise<RequestResult> {
    const { draft } = this
    const { id = 0, failures } = draft
    return next<RequestResult<Partial<RoomContent>>>(async () => {
      // It was put back together with an earlier change, of which the user has heard.
      if (failures !== draft.failures) return { success: false, isStale: true }
      const sent = contentToSend(draft)
      const answer = await api.editRoom(id, toJS(draft.saved), sent)
      runInAction(() => {
        if (!answer.success || !answer.data) return revert(draft, sent)
        draft.saved = sent
        rebase(draft, { ...sent, ...answer.data })
      })
      // The server may have saved it all the same.
      if (!answer.success) void this.refresh()
      return answer
    })
  }

  deleteRoom(roomId: number) {
    return this.change(() => api.deleteRoom(roomId))
  }

  /** Puts what was just added, or is to be moved, beside what stands in a room already. */
  async moveAdded(roomId: number): Promise<RequestResult> {
    const { configWifi, deviceList } = this.#stores
    const groupIds = configWifi.deviceList.flatMap(({ groupID }) => groupID ?? [])
    const devices = configWifi.deviceList
      .filter(({ groupID }) => !groupID)
      .flatMap((entry) => entry.sno || (deviceList.data.find((one) => isSameDevice(one, entry))?.sno ?? []))
    if (!(devices.length + groupIds.length)) return { success: false }
    const none = { devices: [], groupIds: [] }
    const answer = await whileLoading(next(() => api.editRoom(roomId, none, { devices, groupIds })))
    // The lists reload in the background: what they will show is known.
    if (answer.success) deviceList.updateDevicesRoom({ roomId, devices, groupIds })
    void this.refresh()
    void deviceList.getDeviceList(true)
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
        ? api.editRoom(roomId, {}, { devices, groupIds })
        : api.addRoom({ homeId, icon: 'OFFICE', name, devices, groupIds }),
    )
  }

  private change<T>(request: () => Promise<RequestResult<T>>) {
    const work = async () => {
      const answer = await request()
      const { homes, deviceList } = this.#stores
      // A refresh of the devices that has begun before the change may still bring the old rooms.
      const reloaded = Promise.all([
        homes.initUserHomeInfo().then(this.rebase),
        deviceList.getDeviceList(true),
      ])
      // Code 0 is a lost answer: after that wait the person doesn't wait for the lists as well.
      if (answer.code !== 0) await reloaded
      return answer
    }
    return whileLoading(next(work))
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

  /**
   * Binds a device to the home and gives it its first name; one that is set up again keeps its name and remark. If the
   * user has left the home meanwhile, the device isn't bound to another one.
   */
  async newDevice({ device, homeId, room = this.roomFor(device, homeId), name }: NewDevice) {
    if (!room) return { success: false } as RequestResult
    const { mac, productKey } = device
    const { deviceList } = this.#stores
    const firstName = device.name || getProductName(productKey, this.#stores.language.key)
    return bindDevice({
      mac,
      productKey,
      remark: this.known(device)?.remark ?? device.remark ?? undefined,
      roomId: room.id,
      homeId: room.homeId,
      name: name ?? deviceList.givenName(device) ?? `${firstName}-${mac.slice(-4)}`,
    })
  }

  async wifiDeviceBind(device: DeviceRecord, given: Omit<NewDevice, 'device'> = {}) {
    const answer = await this.newDevice({ device, ...given })
    if (answer.success) void connect({ ...device, id: device.id || getDeviceId(device) }, 'MQTT')
    return answer
  }

  btDeviceBind(device: DeviceRecord, given: Omit<NewDevice, 'device'> = {}) {
    return this.newDevice({ device, ...given })
  }

  lanSubDeviceBind(given: { device: DeviceRecord; room: RoomRecord }) {
    return this.newDevice(given)
  }
}
