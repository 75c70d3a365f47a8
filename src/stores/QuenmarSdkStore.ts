import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { globals } from '@/config/globals'
import { translate } from '@/config/i18n/translate'
import { sharePKMap } from '@/config/products/keyTables'
import type { IProduct } from '@/config/products/types'
import type { ServiceInfo } from '@/config/templateConfig'
import { wait } from '@/config/utils/wait'
import { CapacityState } from '@/services/device/capacity'
import { dataPointConfig, isStop, type SdkDataPointConfig } from '@/services/device/dataPointValues'
import { getDeviceId, isSharedToUser } from '@/services/device/identity'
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
  /** A device, or a group of them as it stands in a list of devices. */
  device: DeviceRecord
  data: Values
}

/** Products whose data points are described to the app, in the order of loading. */
const PRELOADED = [0, 2, 3, 4, 8, 16, 10, 13, 15, 14, 19, 20].map((number) => sharePKMap[number])

/**
 * Milliseconds. A stop that the SDK hasn't delivered by then is also sent through the cloud, if that reaches the
 * appliance.
 */
const LONGEST_STOP = 1000

/** The SDK keeps Bluetooth connections of an earlier run; they are let go once it has found them. */
const SETTLING = 1200

/** Starts the device SDK, and is the one road by which commands reach devices. */
export class QuenmarSdkStore {
  /** By product key. */
  dataPointConfig: Record<string, SdkDataPointConfig> = {}
  isInit = false
  /** Asked before each command to a device, by `deviceId`: its open panel may want a password first. */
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
    if (started.success && globals.token) {
      // Not awaited: the SDK also sends its list as an event.
      void sdk.getDeviceList()
      await wait(SETTLING)
      const { deviceList } = this.#stores
      deviceList.takeReach()
      // Whoever has opened a panel meanwhile keeps its connection.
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
        // A product that the SDK doesn't know keeps what it had.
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
   * Shows the values at once and sends them; when that fails, what was before comes back. Nothing happens for a device
   * that the user may only look at.
   */
  async sendCmdToDevice({ device, data }: DeviceCommand) {
    if (!this.checkCanWrite({ device })) return undefined
    const deviceId = getDeviceId(device)
    const order = this.#orders.get(deviceId) ?? new CommandOrder()
    this.#orders.set(deviceId, order)
    const own = order.begin(data)
    const allows = isStop(data) ? undefined : this.gates.get(deviceId)
    if (allows && (!(await allows()) || order.isRevoked(own))) return undefined
    const { deviceData } = this.#stores
    const { session } = globals
    const command = deviceData.setDeviceDataInAdvance({ device, data })
    const sent = this.transmit({ device, data })
    void sent.then(() => {
      const again = order.end(own, deviceData.getEntry(device)?.data)
      if (session === globals.session && Object.keys(again).length) this.sendCmd({ device, data: again })
    })
    const outcome = await Promise.race([sent, command.timedOut])
    if (outcome?.success) deviceData.cancelDeviceCmdTimeout({ device, command })
    else if (session === globals.session && deviceData.recoverDeviceData(device, command)) {
      void this.tellWhy(device)
    }
    return outcome
  }

  /** What the user asked for is not so: a share has ended or changed meanwhile, or the device doesn't answer. */
  private async tellWhy(device: DeviceRecord) {
    const { deviceShare, deviceList } = this.#stores
    // The panel of a group says by itself who is away, and goes on with the others.
    if (deviceList.activeDevice?.groupID && !this.getCurrentConnectType(getDeviceId(device))) return
    if (isSharedToUser(device) && (await deviceShare.fetchReceiveList())) {
      if (deviceShare.isReadOnly(device)) return Toast.info(translate('VIEW_ONLY_DEVICE'))
      if (!deviceShare.sharesOf(device).length) return void deviceList.getDeviceList(true)
    }
    Toast.error(undefined, translate('DEVICE_NO_RESPONSE'))
  }

  private async transmit({ device, data }: DeviceCommand): Promise<SdkResult> {
    const product = getItemForPk(device.productKey)
    if (isThirdCloud(product)) return this.thirdDeviceSendCmd({ device, data })
    const deviceId = getDeviceId(device)
    // After a start of the app the SDK may still hold a connection that the app hasn't heard of.
    const type = isBLE(product) ? 'BLE' : this.getCurrentConnectType(deviceId)
    const bySdk = () => sdk.write({ device: this.forSdk(device), data, type })
    const byCloud = this.#stores.deviceList.wifiCapacityMap.get(deviceId) === CapacityState.controllable
    if (!byCloud || (type === 'BLE' && !isStop(data))) return bySdk()
    // A stop first goes through the SDK, which doesn't wait for the app's other requests or a renewal of the token.
    // Nothing else is sent both ways: a start that Bluetooth has lost would arrive late through the cloud.
    const outcome = isStop(data) ? await Promise.race([bySdk(), wait(LONGEST_STOP)]) : undefined
    return outcome?.success ? outcome : cloud.write({ device, data })
  }

  private forSdk = (device: DeviceRecord) => ({ ...device, id: this.#stores.deviceList.getSdkId(device) })

  async thirdDeviceSendCmd({ device, data }: DeviceCommand) {
    const answer = await cloud.controlDevice({ device, data })
    void this.#stores.deviceList.thirdDeviceGetStatus(device)
    return answer
  }

  /** Sends to a device or to every member of a group, and waits for none. */
  sendCmd(command: DeviceCommand) {
    void this.sendCmdHaveRes(command)
    return { success: true }
  }

  /** One outcome for each device. */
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
}
