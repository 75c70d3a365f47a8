import { compareStructural, makeAutoObservable, observableRef, reaction, runInAction } from 'mobx'
import { translate } from '@/config/i18n/translate'
import { getFirstAreaName, getFirstAreaSupport, getSecondAreaDefaultName } from '@/config/templateAccess'
import { CapacityState } from '@/services/device/capacity'
import { getDeviceId, isSameDevice } from '@/services/device/identity'
import { checkName } from '@/services/device/names'
import type { DeviceRecord } from '@/services/device/types'
import { getHomeGroups } from '@/services/homes/contents'
import { getHomeWallPaperTransform } from '@/services/homes/wallpapers'
import { navigation } from '@/services/navigation'
import { noOnlyBleAddProduct } from '@/services/products/abilities'
import { listOf } from '@/services/request/readers'
import type { RequestResult } from '@/services/request/types'
import type { DeviceGroupRecord, HomeFields, HomeRecord, RoomRecord } from '@/services/rest/homes'
import * as api from '@/services/rest/homes'
import { StatisticsUtil } from '@/services/statistics'
import { showRefusal, Toast, whileLoading } from '@/services/toast'
import { LatestAnswer } from '../latestAnswer'
import type { RootStores } from '../registry'
import { textColourOver } from './wallpaperColour'

/** How the devices of a home are laid out. */
export const ColumnDirectionEnum = { grid: 0, list: 1 } as const
export type ColumnDirectionEnum = (typeof ColumnDirectionEnum)[keyof typeof ColumnDirectionEnum]

interface InRoom {
  roomId: number
  /** Translated for the default room. */
  roomName: string
}
type HomeDevice = DeviceRecord & InRoom
/** A device group as an entry of a device list. */
export type HomeGroup = DeviceGroupRecord & InRoom & { groupID: number; productKey: string }
type Entry = DeviceRecord | HomeGroup

const isGroup = (entry: Entry): entry is HomeGroup => Boolean(entry.groupID)

/** The user's homes with their rooms and devices. After each change they are reloaded from the server. */
export class HomesStore {
  /** As the server sends them; only replaced as a whole. */
  data: HomeRecord[] = []
  /** Whether the latest request for the homes succeeded; undefined while it runs. */
  answered: boolean | undefined = undefined
  /** Id of the home that is shown. */
  current = 0
  /** For text over the wallpaper. */
  mainTextColor = '#fff'
  columnNumData: Record<number, number> = {}
  columnDirectionData: Record<number, ColumnDirectionEnum> = {}

  readonly persisted = {
    data: listOf(api.home),
    current: 'value',
    mainTextColor: 'value',
    columnNumData: 'object',
    columnDirectionData: 'object',
  } as const
  readonly #stores: RootStores
  readonly #withJoinedHomes = getFirstAreaSupport()
  readonly #lists = new LatestAnswer()

  constructor(stores: RootStores) {
    this.#stores = stores
    makeAutoObservable(this, { persisted: false, data: observableRef }, { autoBind: true })
    reaction(
      // `known` makes this run again when the first home is loaded, even if it has the default wallpaper.
      () => ({ known: Boolean(this.curHome.id), wallpaper: this.curHome.wallpaperSource }),
      async ({ wallpaper }) => {
        const colour = await textColourOver(wallpaper)
        if (compareStructural(wallpaper, this.curHome.wallpaperSource)) this.updateMainTextColor(colour)
      },
      { equals: compareStructural },
    )
  }

  resetAccount() {
    this.cleanData()
  }

  /** `current` stays, since the same user may log in again. */
  cleanData() {
    this.data = []
    this.answered = undefined
    this.columnNumData = {}
  }

  // Values for the pages

  get curHome() {
    const home: Partial<HomeRecord> | undefined = this.data.find(({ id }) => id === this.current)
    return { ...home, wallpaperSource: getHomeWallPaperTransform(home?.wallpaper).source }
  }

  /** The devices of the current home, room by room. */
  get homeDevices(): HomeDevice[] {
    const bySno = new Map<string | undefined, DeviceRecord[]>()
    for (const device of this.#stores.deviceList.data) {
      bySno.set(device.sno, [...(bySno.get(device.sno) ?? []), device])
    }
    return (this.curHome.rooms ?? []).flatMap(({ id: roomId, name, default: isDefault, devices }) => {
      const roomName = isDefault ? getSecondAreaDefaultName() : name
      return devices
        .flatMap(({ sno }) => bySno.get(sno) ?? [])
        .map((device) => ({ ...device, roomId, roomName }))
    })
  }

  get homeGroups(): HomeGroup[] {
    return getHomeGroups(this.curHome, this.#stores.deviceList) as HomeGroup[]
  }

  getRoom(roomId: number): RoomRecord | undefined {
    const room = this.data.flatMap(({ rooms }) => rooms ?? []).find(({ id }) => id === roomId)
    return room && JSON.parse(JSON.stringify(room))
  }

  setColumnNum(count: number, homeId: number) {
    this.columnNumData = { ...this.columnNumData, [homeId]: count }
  }

  setColumnDirection(direction: ColumnDirectionEnum, homeId: number) {
    this.columnDirectionData = { ...this.columnDirectionData, [homeId]: direction }
  }

  updateMainTextColor(colour: string) {
    this.mainTextColor = colour
  }

  // The current home

  updateCurrent(home?: { id: number }) {
    if (home) this.selectHome(home.id)
  }

  selectHome(homeId: number) {
    this.current = homeId
  }

  /** Makes all values that are computed from the homes compute again. */
  updateData() {
    this.data = [...this.data]
  }

  async initUserHomeInfo(): Promise<RequestResult<HomeRecord[]>> {
    const isLatest = this.#lists.beginRequest()
    this.answered = undefined
    const answer = await api.getHomeList()
    runInAction(() => {
      if (answer.success && answer.data && isLatest()) this.take(answer.data)
      if (!answer.isStale) this.answered = answer.success
    })
    void this.#stores.deviceShare.init()
    return answer
  }

  private take(homes: HomeRecord[]) {
    this.data = homes
      .filter(({ owner }) => owner || this.#withJoinedHomes)
      .map((home) => ({ ...home, bg: home.wallpaper }))
    if (this.data.length && !this.data.some(({ id }) => id === this.current)) this.current = this.data[0].id
  }

  /** Reloads the homes and switches to one that was just created or joined, if the new list has it. */
  async enterHome(homeId: number) {
    const answer = await this.initUserHomeInfo()
    if (answer.success) this.updateCurrent(this.data.find(({ id }) => id === homeId))
    return answer
  }

  // Homes and their members

  /** Loads the homes if necessary: before that it isn't known who owns the current one. */
  async ensureHomeLoaded() {
    if (this.curHome.id) return true
    const answer = await whileLoading(this.initUserHomeInfo())
    if (!answer.success) showRefusal(answer, 'UPDATE_FAILURE_PLEASE_TRY_AGAIN')
    return answer.success
  }

  /** Whether the user may add appliances to the current home. If not, a message says so. */
  async ownsHome() {
    return (await this.ensureHomeLoaded()) && this.checkHomeOwner()
  }

  /** Only the owner may change a home; tells others so unless `showToast` is false. */
  checkHomeOwner(showToast = true) {
    if (this.curHome.owner) return true
    if (showToast && (this.data.length || this.answered))
      Toast.info(translate('IS_NOT_ADMIN', { name: getFirstAreaName() }))
    else if (showToast) void this.ensureHomeLoaded()
    return false
  }

  async addNewHome(fields: HomeFields) {
    const answer = await api.addHome(fields)
    if (answer.success && answer.data) await this.enterHome(answer.data.id)
    return answer
  }

  editHome = api.editHome
  checkHomeShareToken = api.checkHomeShareToken
  getHomeMemberList = api.getHomeMemberList
  remarkMember = api.remarkMember
  deleteMember = api.deleteMember

  shareHome(invitation: { homeId: number; removeTimeLimit?: number }) {
    return api.shareHome({ ...invitation, minutes: 60, times: 1 })
  }

  delete(homeId: number) {
    return this.leave(api.deleteHome(homeId))
  }

  quitHome(homeId: number) {
    return this.leave(api.quitHome(homeId))
  }

  /** Once the server has removed a home, the devices are reloaded, too: they change with it. */
  private async leave(request: Promise<RequestResult>) {
    const answer = await request
    if (answer.success) {
      void this.#stores.deviceList.getDeviceList(true)
      void this.#stores.deviceList.getDeviceListAfter2s()
    }
    return answer
  }

  // Devices and groups

  async deleteDevice(entry: Entry): Promise<RequestResult> {
    if (!this.checkHomeOwner()) return { success: false }
    const answer = await (isGroup(entry)
      ? this.#stores.deviceGroup.deleteGroup({ roomId: entry.roomId, id: entry.groupID })
      : this.#stores.deviceList.unbindDevice({ homeId: this.current, device: entry }))
    if (answer.success) void this.initUserHomeInfo()
    return answer
  }

  async renameDevice({ device, name }: { device: Entry; name: string }): Promise<RequestResult> {
    const check = checkName(name)
    if (!check.success) {
      Toast.info(check.msg)
      return check
    }
    if (isGroup(device) && this.homeGroups.some((group) => group.name === name && group.id !== device.id)) {
      Toast.info(translate('GROUP_NAMES_ALREADY_EXIST'))
      return { success: false }
    }
    const answer = await (isGroup(device)
      ? this.#stores.deviceGroup.renameGroup({ group: device, name })
      : this.#stores.deviceList.renameDevice({ device, name }))
    if (answer.success) void this.initUserHomeInfo()
    return answer
  }

  /** Id of the home that has the device or group, else of the current one. */
  getDeviceHome(entry: Entry) {
    const holds = ({ devices, groups }: RoomRecord) =>
      isGroup(entry)
        ? groups.some(({ id }) => id === entry.groupID)
        : devices.some(({ sno }) => sno === entry.sno)
    return this.data.filter(({ rooms }) => rooms?.some(holds)).at(-1)?.id ?? this.current
  }

  // Opening pages, also for panels and pop-ups

  async goToDevicePage(entry: Entry, routerParams?: object) {
    const { deviceList } = this.#stores
    const found = deviceList.sdkDeviceList.find((device: DeviceRecord) =>
      isSameDevice(device, entry as DeviceRecord),
    )
    if (!isGroup(entry) && !found) return { success: false, error_message: 'Device Not Found' }
    const params = { routerParams, productKey: entry.productKey }

    this.selectHome(this.getDeviceHome(entry))
    // Connects before the panel renders: the user may want to pause a pump immediately.
    this.#stores.quenmarSdk.targets(entry as DeviceRecord).forEach(this.connectNear)
    if (isGroup(entry)) {
      navigation.navigate('TemplateScreen', { ...params, groupID: entry.groupID }, String(entry.groupID))
      return
    }
    const deviceId = getDeviceId(entry)
    navigation.navigate('TemplateScreen', { ...params, did: entry.did, deviceId }, deviceId)
  }

  /** Connects over Bluetooth, unless the device is reached through the cloud. */
  private connectNear(device: DeviceRecord) {
    const { bleCapacityMap, wifiCapacityMap, connectBleDevice } = this.#stores.deviceList
    const deviceId = getDeviceId(device)
    const ble = bleCapacityMap.get(deviceId) ?? CapacityState.offline
    const inReach = ble !== CapacityState.offline && ble !== CapacityState.controllable
    if (inReach && !wifiCapacityMap.get(deviceId)) void connectBleDevice(device)
  }

  /** `from` names the calling button, for the usage statistics. */
  async goToAddDevice({ from }: { from: string }) {
    if (!(await this.ownsHome())) return
    navigation.navigate(noOnlyBleAddProduct() ? 'DiscoverDevices' : 'BleAdd')
    void StatisticsUtil.postCalculateEvent({ id: 'AddDeviceFromCount', extra: { from } })
  }

  goToProductList({ showType, brandID, brandList }: { showType?: any; brandID?: any; brandList?: any }) {
    navigation.navigate('ProductList', { showType, brandID, brandList })
  }

  goToEditGroup({ productKey, groupID }: HomeGroup) {
    navigation.navigate('SelectDeviceList', { type: 'edit', productKey, id: groupID })
  }
}
