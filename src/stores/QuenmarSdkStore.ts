import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { globals, isLoggedIn } from '@/config/globals'
import { translate } from '@/config/i18n/translate'
import { sharePKMap } from '@/config/products/keyTables'
import type { IProduct } from '@/config/products/types'
import type { ServiceInfo } from '@/config/templateConfig'
import { wait } from '@/config/utils/wait'
import { CapacityState } from '@/services/device/capacity'
import {
  coerceValues,
  dataPointConfig,
  isStop,
  type SdkDataPointConfig,
} from '@/services/device/dataPointValues'
import { getDeviceId } from '@/services/device/identity'
import { isPanelOpen } from '@/services/device/openPanels'
import type { DeviceRecord, SdkResult, TransportName } from '@/services/device/types'
import { isBLE, isThirdCloud } from '@/services/products/abilities'
import { getItemForPk, productService } from '@/services/products/productService'
import * as cloud from '@/services/rest/device'
import { RNQenSDKManagerModule } from '@/services/sdk/bridge'
import * as sdk from '@/services/sdk/deviceManager'
import { ServiceManager } from '@/services/serviceManager'
import { Toast } from '@/services/toast'
import { CommandOrder } from './deviceData/CommandOrder'
import type { RootStores } from './registry'

type Values = Record<string, any>

interface DeviceCommand {
  /** A device, or a device group as an entry of a device list. */
  device: DeviceRecord
  data: Values
}

/** Products whose data point descriptions are loaded at start-up, in this order. */
const PRELOADED = [0, 2, 3, 4, 8, 16, 10, 13, 15, 14, 19, 20].map((number) => sharePKMap[number])

/**
 * Milliseconds. A stop that Bluetooth hasn't delivered by then is also sent through the cloud, if that reaches the
 * appliance.
 */
const STOP_TIMEOUT = 1000

/** Milliseconds in which the SDK finds its Bluetooth connections of an earlier run. Then they are closed. */
const OLD_CONNECTIONS_DELAY = 1200

/** Starts the device SDK, and sends all commands to devices. */
export class QuenmarSdkStore {
  /** By product key. */
  dataPointConfig: Record<string, SdkDataPointConfig> = {}
  isInit = false
  /** Called before commands to a device, except stops, by `deviceId`: its open panel may require a password first. */
  readonly gates = new Map<string, () => Promise<boolean>>()

  /** By `deviceId`. */
  readonly #orders = new Map<string, CommandOrder>()
  readonly #stores: RootStores

  constructor(stores: RootStores) {
    this.#stores = stores
    makeAutoObservable(this, { dataPointConfig: observableRef, gates: false }, { autoBind: true })
  }

  // --- Start

  /** Starts the SDK for the country that the user has chosen. */
  async initWithCurrentLanguage() {
    const begin = Date.now()
    const started = await this.start(await ServiceManager.getServiceInfo())
    if (started.success && isLoggedIn()) {
      // Not awaited: the SDK also sends its list as an event.
      void sdk.getDeviceList()
      await wait(OLD_CONNECTIONS_DELAY)
      const { deviceList } = this.#stores
      deviceList.takeConnections()
      // Connections of panels that were opened meanwhile stay.
      deviceList.disconnectAllBleDevice(begin)
    }
    void this.initDatapointConfig()
    return started
  }

  async init({ cloudServiceInfo }: { cloudServiceInfo: ServiceInfo }) {
    const started = await this.start(cloudServiceInfo)
    void this.initDatapointConfig()
    return started
  }

  private async start(cloudServiceInfo: ServiceInfo): Promise<SdkResult> {
    const started = await sdk.init({ cloudServiceInfo })
    if (started.success) {
      runInAction(() => {
        this.isInit = true
      })
      this.startBleScan()
    }
    return started
  }

  /** Starts the SDK again, so that it knows the new product. */
  async addProduct(product: IProduct) {
    await productService.addProduct(product)
    await this.initWithCurrentLanguage()
  }

  startBleScan() {
    if (this.isInit) void sdk.startBleScan()
  }

  stopBleScan() {
    if (this.isInit) void sdk.stopBleScan()
  }

  getDeviceList = sdk.getDeviceList

  async initDatapointConfig() {
    const answers: [string, SdkResult<string>][] = []
    for (const productKey of PRELOADED) {
      answers.push([productKey, await RNQenSDKManagerModule.getProductDataPointConfig(productKey)])
    }
    const configs = { ...this.dataPointConfig }
    for (const [productKey, { data }] of answers) {
      try {
        configs[productKey] = dataPointConfig(JSON.parse(data ?? '')) ?? configs[productKey]
      } catch {
        // The SDK has no description for this product: an earlier one stays.
      }
    }
    runInAction(() => {
      this.dataPointConfig = configs
    })
  }

  // --- Commands

  /** The best open connection to a device. Without one the SDK chooses. */
  getCurrentConnectType(deviceId: string): TransportName | undefined {
    const { bleCapacityMap, wifiCapacityMap } = this.#stores.deviceList
    if (bleCapacityMap.get(deviceId) === CapacityState.controllable) return 'BLE'
    if (wifiCapacityMap.get(deviceId) === CapacityState.controllable) return 'MQTT'
  }

  checkCanWrite({ device }: { device: DeviceRecord }) {
    return !this.#stores.deviceShare.isReadOnly(device)
  }

  /**
   * Shows the values immediately and sends them; if that fails, the former values return. Does nothing for a device
   * that is shared read-only.
   */
  async sendCmdToDevice({ device, data }: DeviceCommand) {
    if (!this.checkCanWrite({ device })) return undefined
    const deviceId = getDeviceId(device)
    const order = this.#orders.get(deviceId) ?? new CommandOrder()
    this.#orders.set(deviceId, order)
    const orderedCommand = order.begin(data)
    const gate = isStop(data) ? undefined : this.gates.get(deviceId)
    if (gate && (!(await gate()) || order.isRevoked(orderedCommand))) return undefined
    const { deviceData } = this.#stores
    const { session } = globals
    const command = deviceData.setDeviceDataInAdvance({ device, data })
    const sent = this.transmit({ device, data })
    void sent.then(() => {
      const overwritten = order.end(orderedCommand, deviceData.getEntry(device)?.data)
      if (session === globals.session && Object.keys(overwritten).length)
        this.sendCmd({ device, data: overwritten })
    })
    const outcome = await Promise.race([sent, command.timedOut])
    if (outcome?.success) deviceData.cancelDeviceCmdTimeout({ device, command })
    else if (session === globals.session && deviceData.recoverDeviceData(device, command)) {
      this.showNoResponse(device)
    }
    return outcome
  }

  private showNoResponse(device: DeviceRecord) {
    // A group's panel itself shows which members are out of reach.
    const isGroup = this.#stores.deviceList.activeDevice?.groupID
    if (isGroup && !this.getCurrentConnectType(getDeviceId(device))) return
    // A window would cover the panel's buttons, which must be able to stop the appliance.
    if (isPanelOpen()) Toast.error(undefined, translate('DEVICE_NO_RESPONSE'))
    else globals.deviceNotResponseModal?.show()
  }

  private async transmit({ device, data }: DeviceCommand): Promise<SdkResult> {
    const product = getItemForPk(device.productKey)
    if (isThirdCloud(product)) return this.thirdDeviceSendCmd({ device, data })
    const deviceId = getDeviceId(device)
    // Bluetooth products always use it: at start-up the SDK may have a connection that the app doesn't know of yet.
    const type = isBLE(product) ? 'BLE' : this.getCurrentConnectType(deviceId)
    const bySdk = () => sdk.write({ device: this.forSdk(device), data, type })
    const byCloud = this.#stores.deviceList.wifiCapacityMap.get(deviceId) === CapacityState.controllable
    if (!byCloud || (type === 'BLE' && !isStop(data))) return bySdk()
    // A stop also goes through the SDK, which doesn't wait for the app's other requests or a renewal of the token. Only
    // Bluetooth's answer tells that it has arrived. Nothing else is sent both ways: a start that Bluetooth has lost
    // would arrive late through the cloud.
    const stopping = isStop(data) ? bySdk() : undefined
    const outcome = type === 'BLE' ? await Promise.race([stopping, wait(STOP_TIMEOUT)]) : undefined
    return outcome?.success ? outcome : cloud.write({ device, data })
  }

  private forSdk = (device: DeviceRecord) => ({ ...device, id: this.#stores.deviceList.getSdkId(device) })

  async thirdDeviceSendCmd({ device, data }: DeviceCommand) {
    const answer = await cloud.controlDevice({ device, data })
    void this.#stores.deviceList.thirdDeviceGetStatus(device)
    return answer
  }

  /** Sends a command to a device or all members of a group, without waiting for results. */
  sendCmd(command: DeviceCommand) {
    void this.sendCmdHaveRes(command)
    return { success: true }
  }

  /** Like `sendCmd`, but resolves to the result of each device. */
  sendCmdHaveRes({ device, data }: DeviceCommand) {
    return Promise.all(this.targets(device).map((target) => this.sendCmdToDevice({ device: target, data })))
  }

  /** The device itself, or the members of a group. */
  targets(device: DeviceRecord): DeviceRecord[] {
    if (!device.groupID) return [{ ...device }]
    const group = this.#stores.homes.data
      .flatMap(({ rooms }) => rooms ?? [])
      .flatMap(({ groups }) => groups ?? [])
      .find(({ id }) => id === device.groupID)
    return this.#stores.deviceList.data.filter(({ sno }) => sno && group?.snos?.includes(sno))
  }

  // --- State

  /** Asks a device for its values, which then come as a report. */
  getDeviceStatus({
    device,
    attrs,
    body,
  }: {
    device: DeviceRecord
    attrs?: string[]
    body?: unknown
  }): Promise<SdkResult> {
    const { bleCapacityMap, wifiCapacityMap } = this.#stores.deviceList
    const deviceId = getDeviceId(device)
    const product = getItemForPk(device.productKey)
    if (isThirdCloud(product)) return this.#stores.deviceList.thirdDeviceGetStatus(device)
    const isOnlyNear =
      bleCapacityMap.get(deviceId) === CapacityState.controllable && !wifiCapacityMap.get(deviceId)
    return isOnlyNear || isBLE(product)
      ? sdk.getDeviceStatus({ device: this.forSdk(device), attrs, type: 'BLE' })
      : cloud.sendFullQueryDataApi({ device, body })
  }

  /**
   * Merges the state that the cloud has last heard from a device, if that is how the device is reached. What the device
   * itself reports meanwhile is newer.
   */
  async getDeviceDataPoint({ device }: { device: DeviceRecord }) {
    const deviceId = getDeviceId(device)
    if (this.getCurrentConnectType(deviceId) !== 'MQTT') return undefined
    const { deviceData } = this.#stores
    const before = deviceData.getEntry(device)?.data
    const answer = await cloud.getDeviceStatus({ device })
    if (!answer.success || !answer.data) return answer
    const values = coerceValues(answer.data, this.dataPointConfig[device.productKey])
    const now = deviceData.getEntry(device)?.data
    if (now && now.status_time === values.status_time) return answer
    const unchanged = Object.entries(values).filter(([name]) => now?.[name] === before?.[name])
    deviceData.deviceReportData({ device, data: { data: Object.fromEntries(unchanged) } })
    deviceData.takeAnswer(deviceId)
    return answer
  }
}
