import throttle from 'lodash/throttle'
import { compareStructural, reaction } from 'mobx'
import { type CapacityModalHandle, globals } from '@/config/globals'
import { translate } from '@/config/i18n/translate'
import type { IProduct } from '@/config/products/types'
import { afterFrame } from '@/config/utils/frame'
import { TemplateService } from '@/panel-kit/service/TemplateService'
import { appLife } from '@/platform/appLife'
import type { AppLifeState } from '@/platform/appLife/types'
import { crashReporter } from '@/platform/crashReporter'
import { getDeviceId, isSharedToUser } from '@/services/device/identity'
import { addOpenPanel } from '@/services/device/openPanels'
import type { DeviceRecord } from '@/services/device/types'
import { plainCopy } from '@/services/panels/plainCopy'
import { isWifi } from '@/services/products/abilities'
import { getItemForPk, panelProductOf } from '@/services/products/productService'
import { uploadUserActive } from '@/services/rest/account'
import { Toast } from '@/services/toast'
import type { DeviceDataEntry } from '@/stores/deviceData/DeviceDataStore'
import type { RootStores } from '@/stores/registry'
import { templateKey } from '@/stores/Templates'
import { ThemeManager } from '@/theme/ThemeManager'
import { deviceOf, groupOf, membersOf, type PanelParams } from './panelDevice'

const NOT_FOUND = '找不到设备或者产品配置'
const NO_OPERATION = '没有这个方法'
const DATA_INTERVAL = 100
const SLOW_INTERVAL = 1000
/** Milliseconds after a return to the app until the device is asked for its state. */
const RETURN_DELAY = 1500

/** Operations that the panel of a demo device may call. */
const FOR_DEMO = new Set(
  `sendCmd AliIcon back asyncSetStorage asyncGetStorage getDataPoint getDeviceScenes getLogRecord checkHomeOwner
  getWeather aggregateData getDeviceStatus postCalculateEvent selectSwitch goToSelectScene getSubDeviceList
  deleteSubDevice stopRecord isSupportUniversalMenu getUniversalMenu getInfraRedConfig setInfraRedConfig toast
  getSecondAreaName sendCmdHaveRes updatePumpIslandSession clearPumpIslandSession getCurrentPumpIslandSession
  onPumpIslandAppStateChange`.split(/\s+/),
)

interface Host {
  stores: RootStores
  /** Rerenders the page. */
  redraw: () => void
  /** Closes this page only, not those above it. */
  close: () => void
}

/** The state of one open panel: its device and data, kept up to date with the stores, and the calls of the panel. */
export class PanelPage {
  /** The device as last read from the stores. */
  device: DeviceRecord | undefined
  service: TemplateService | undefined
  product: IProduct | undefined
  params: PanelParams
  deviceData: Partial<DeviceDataEntry> = {}
  groupDevices: DeviceRecord[] = []

  private readonly stores: RootStores
  private readonly host: Host
  private readonly stops: (() => void)[] = []
  /** Key of the panel that the page was opened with. */
  private panelKey = ''
  private capacityModal: CapacityModalHandle | undefined
  private active: DeviceRecord | undefined
  private closing = false
  private readonly session = globals.session

  constructor(params: PanelParams, host: Host) {
    this.params = params
    this.host = host
    this.stores = host.stores
    this.takeData()
    const device = this.findDevice()
    if (!device || !this.product) return
    const { id, url } = this.template
    this.panelKey = templateKey({ templateId: id, templateDownloadUrl: url })
    this.service = new TemplateService(this.stores, {
      device,
      templateId: id,
      routerParams: params.routerParams,
      close: host.close,
    })
  }

  // --- The device

  /** Rerenders with the latest state of the stores. A page whose device is gone closes. */
  private refresh = () => {
    if (this.findDevice()) this.host.redraw()
    else this.closeAsMissing()
  }

  private takeData() {
    const entry = this.stores.deviceData.data.get(this.params.deviceId ?? '')
    if (entry) this.deviceData = plainCopy(entry)
  }

  setParams(params: PanelParams) {
    if (params === this.params) return
    this.params = params
    if (!this.service) return
    if (params.routerParams) this.service.updateRouterParams(params.routerParams)
    this.refresh()
  }

  /** Reads the device from the stores; undefined when it is gone. */
  private findDevice(): DeviceRecord | undefined {
    const device = deviceOf(this.stores, this.params)
    if (!device) return undefined
    this.groupDevices = membersOf(this.stores, this.params)
    if (!compareStructural(device, this.device)) {
      if (device.productKey !== this.device?.productKey) {
        this.product = plainCopy(getItemForPk(device.productKey))
      }
      this.device = device
      this.service?.updateDevice(plainCopy(device))
    }
    return this.device
  }

  get template(): { id?: string; url?: string } {
    const { templateId: id, templateDownloadUrl: url } = panelProductOf(this.product) ?? {}
    return { id, url }
  }

  // --- While the page is open

  /** Starts to follow everything that the panel shows; returns the function that ends that. */
  open() {
    const { service, device, deviceData } = this
    if (!service || !device) {
      this.closeAsMissing()
      return () => this.params.routerParams?.callback?.()
    }
    const { homes } = this.stores
    this.askForState(device)
    this.takeFocus()
    if (!device.isVirtual) this.stops.push(addOpenPanel(device))
    const { productKey } = device
    if (productKey) void afterFrame().then(() => uploadUserActive(productKey))
    if (this.params.groupID) {
      this.follow(
        () => homes.data,
        () => groupOf(this.stores, this.params) && this.refresh(),
        SLOW_INTERVAL,
      )
    }
    this.followData()
    this.followConnections()
    this.followList()
    this.followSettings()
    this.followApp()
    this.takeData()
    // Rerenders only if something has changed since the first render.
    if (this.findDevice() !== device || !compareStructural(this.deviceData, deviceData)) this.refresh()
    return this.end
  }

  private askForState(panelDevice: DeviceRecord) {
    const { deviceData, quenmarSdk } = this.stores
    for (const device of quenmarSdk.targets(panelDevice)) {
      const deviceId = getDeviceId(device)
      if (quenmarSdk.getCurrentConnectType(deviceId)) {
        void quenmarSdk
          .getDeviceStatus({ device })
          .then(({ success }) => success && deviceData.takeAnswer(deviceId))
      }
      if (isWifi(getItemForPk(device.productKey))) void quenmarSdk.getDeviceDataPoint({ device })
    }
  }

  private end = () => {
    // Banners stay: the panel may have shown one as it closed.
    Toast.hideLoading()
    for (const stop of this.stops.splice(0)) stop()
    const { deviceList } = this.stores
    // The panel on the page below may already be the active one.
    if (deviceList.activeDevice === this.active) deviceList.setActiveDevice()
    this.service?.tellReturn()
  }

  private follow<News>(
    read: () => News,
    change: () => void,
    interval: number,
    isUrgent = (_: News): boolean => false,
  ) {
    const throttled = throttle(change, interval)
    const stop = reaction(read, (news) => {
      throttled()
      if (isUrgent(news)) throttled.flush()
    })
    this.stops.push(stop, throttled.cancel)
  }

  /** Follows the reports of this device, or of a group's members. A demo device has none. */
  private followData() {
    const { data } = this.stores.deviceData
    const { groupID, deviceId = '' } = this.params
    const entries = () =>
      groupID
        ? membersOf(this.stores, this.params).map((member) => data.get(member.deviceId ?? ''))
        : [data.get(deviceId)]
    const update = () => {
      this.takeData()
      this.refresh()
    }
    // Values that the panel has just set show at once: the next tap may add to them.
    this.follow(entries, update, DATA_INTERVAL, (news) => news.some((entry) => entry?.fromCmd))
  }

  private followConnections() {
    const { bleCapacityMap, wifiCapacityMap } = this.stores.deviceList
    const { groupID, deviceId = '' } = this.params
    const deviceIds = () =>
      groupID ? membersOf(this.stores, this.params).map((member) => member.deviceId ?? '') : [deviceId]
    this.follow(
      () =>
        deviceIds()
          .flatMap((id) => [bleCapacityMap.get(id), wifiCapacityMap.get(id)])
          .join(),
      this.refresh,
      SLOW_INTERVAL,
    )
  }

  private followList() {
    const { deviceList } = this.stores
    this.stops.push(
      reaction(
        () => deviceList.data,
        (list) => list.some(({ deviceId }) => deviceId === this.params.deviceId) && this.refresh(),
      ),
    )
  }

  /** Follows the user's rights, the language and the colour mode. */
  private followSettings() {
    const { deviceShare, homes, language } = this.stores
    const settings = () => [
      deviceShare.isReadOnly(this.device!),
      homes.curHome.owner,
      language.key,
      ThemeManager.currentMode,
    ]
    this.stops.push(reaction(() => settings().join(), this.refresh))
  }

  private followApp() {
    let former: AppLifeState | undefined
    const stop = appLife.onStateChange((state) => {
      if (former && former !== 'active' && state === 'active') {
        setTimeout(() => void this.service?.getDeviceStatus(), RETURN_DELAY)
      }
      former = state
    })
    this.stops.push(stop)
  }

  // --- Which of several open panels is in front

  setCapacityModal = (handle: CapacityModalHandle | undefined) => {
    this.capacityModal = handle
  }

  close = () => this.host.close()

  takeFocus = () => {
    if (!this.service) return
    this.active = this.service._device
    this.stores.deviceList.setActiveDevice(this.active)
    this.stores.templates.setCurrent(this.panelKey)
    globals.CapacityModal = this.capacityModal
    this.capacityModal?.startAutoConnectBle()
  }

  /** Closes the page, once, since its device is gone. */
  closeAsMissing() {
    if (this.closing) return
    this.closing = true
    const isBeingRemoved = this.device && this.stores.deviceList.deviceIsInUnbindMap(this.device)
    // No message after a log-out, which removes all devices.
    if (this.session === globals.session && !isBeingRemoved) {
      const wasShared = isSharedToUser(this.device)
      Toast.info(translate(wasShared ? 'SHARE_ENDED' : NOT_FOUND))
      if (!wasShared) void crashReporter.report(new Error(NOT_FOUND))
    }
    this.host.close()
  }

  // --- What the panel calls

  callService = (name: string, ...args: any[]) => {
    if (this.params.isVirtual && !FOR_DEMO.has(name)) {
      Toast.info(translate('DEMO_DEVICE_DONT_SUPPORT_THIS_OPERATION'))
      return { success: false }
    }
    const operation = this.service?.operation(name)
    if (!operation) {
      void crashReporter.report(new Error(`callService失败，没有这个方法${name}`))
      Toast.info(translate(NO_OPERATION))
      return { success: false }
    }
    return operation(...args)
  }
}
