import { compareStructural, makeAutoObservable, runInAction } from 'mobx'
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
import { contentOf, contentToSend, draftOf, rebase, revert } from './roomDraft'

const withoutFirst = <T>(list: T[], entry: T) => {
  const at = list.indexOf(entry)
  return list.filter((_, i) => i !== at)
}

interface NewDevice {
  device: DeviceRecord
  /** The home to add it to; by default the current one. */
  homeId?: number
  room?: RoomRecord
}

/** Runs changes of rooms one after the other. */
const next = <T extends { success: boolean }>(task: () => Promise<T>) => inTurn('rooms', task)

/** The rooms of the current home, and the one that is being edited. */
export class RoomsStore {
  /** The room that is being edited, shared by its pages. The first page calls `holdRoom` or `clearEditData`. */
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

  /** The room as the server last had it. */
  get saved() {
    return this.draft.saved
  }

  clearEditData() {
    this.draft = draftOf()
  }

  /** Begins to edit a room, without an id a new one. For the room of the present draft, the changes stay. */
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

  /** Reloads the homes with their rooms, after changes that are still being saved. */
  async refresh() {
    return this.rebase(await afterTurns('rooms', this.#stores.homes.initUserHomeInfo))
  }

  private rebase(answer: RequestResult<HomeRecord[]>) {
    const rooms = answer.success ? answer.data?.flatMap(({ rooms = [] }) => rooms) : []
    const room = rooms?.find(({ id }) => id === this.draft.id)
    if (room) rebase(this.draft, contentOf(room))
    return answer
  }

  // Changes run one after the other. Those with a loading box end when homes and devices are reloaded.

  addRoom({ homeId }: { homeId: number }) {
    return this.change(() => api.addRoom({ homeId, ...contentToSend(this.draft) }))
  }

  /** Saves the draft as it is once earlier changes have ended. If that fails, the draft is reverted. */
  editRoom({ homeId }: { homeId: number }): Promise<RequestResult> {
    const { draft } = this
    const { id = 0, failures } = draft
    return next<RequestResult>(async () => {
      // Reverted together with an earlier change, whose failure the user has already seen.
      if (failures !== draft.failures) return { success: false, isStale: true }
      const sent = contentToSend(draft)
      // An earlier change, which this one has waited for, has saved everything.
      if (compareStructural(sent, draft.saved)) return { success: true }
      const answer = await api.editRoom(id, { homeId, ...sent })
      runInAction(() => {
        if (answer.success) draft.saved = sent
        else revert(draft, sent)
      })
      return answer
    })
  }

  deleteRoom(roomId: number) {
    return this.change(() => api.deleteRoom(roomId))
  }

  /** Adds the devices and groups of `configWifi` to a room, beside those that it has. */
  async moveAdded(roomId: number): Promise<RequestResult> {
    const { configWifi, deviceList } = this.#stores
    const groupIds = configWifi.deviceList.flatMap(({ groupID }) => groupID ?? [])
    const devices = configWifi.deviceList
      .filter(({ groupID }) => !groupID)
      .flatMap((entry) => entry.sno || (deviceList.data.find((one) => isSameDevice(one, entry))?.sno ?? []))
    if (!(devices.length + groupIds.length)) return { success: false }
    const answer = await this.change(() => api.addToRoom(roomId, { devices, groupIds }))
    if (answer.success) deviceList.updateDevicesRoom({ roomId, devices, groupIds })
    return answer
  }

  /** Sets the whole content of a room. Without `roomId`, a room with that name is created. */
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
        ? api.editRoom(roomId, { devices, groupIds })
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
      // Code 0 means that no answer came. After that wait the user needn't wait for the lists as well.
      if (answer.code !== 0) await reloaded
      return answer
    }
    return whileLoading(next(work))
  }

  // New devices

  private listedDevice(device: DeviceIdentity) {
    return this.#stores.deviceList.data.find((entry) => isSameDevice(entry, device))
  }

  /** The former room of a device that is set up again, else the first room of the home. */
  roomFor(device: DeviceIdentity, homeId = this.#stores.homes.current): RoomRecord | undefined {
    const { rooms = [] } = this.#stores.homes.data.find(({ id }) => id === homeId) ?? {}
    return rooms.find(({ id }) => id === this.listedDevice(device)?.roomId) ?? rooms[0]
  }

  /**
   * Binds a device to the home and gives it its first name; one that is set up again keeps its name and remark. If the
   * user has left the home meanwhile, the device isn't bound to another one.
   */
  async newDevice({
    device,
    homeId,
    room = this.roomFor(device, homeId),
  }: NewDevice): Promise<RequestResult> {
    if (!room) return { success: false }
    const { mac, productKey } = device
    const { deviceList, homes } = this.#stores
    const listed = this.listedDevice(device)
    const isOwner = homes.data.find(({ id }) => id === room.homeId)?.owner
    // Members can bring a device of the home into another Wi-Fi, but the servers let only the owner bind it.
    if (listed && !isOwner) return { success: true, data: listed }
    const firstName = device.name || getProductName(productKey, this.#stores.language.key)
    return bindDevice({
      mac,
      productKey,
      remark: listed?.remark ?? device.remark ?? undefined,
      roomId: room.id,
      homeId: room.homeId,
      name: deviceList.givenName(device) ?? `${firstName}-${mac.slice(-4)}`,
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
