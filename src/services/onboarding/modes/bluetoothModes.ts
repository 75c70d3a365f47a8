/*
 * Adds appliances over Bluetooth, either by starting a scan or by working on one given device. For
 * a given device, `startConfig` connects to it or sends it the network's details, and keeps the
 * outcome in `sdkRes` for the report that `endConfig` sends. `hasEnded` links the two calls: it
 * stops further tries and keeps late events from showing a message.
 */
import { translate } from '@/config/i18n/translate'
import { wait } from '@/config/utils/wait'
import { isBLE } from '@/services/products/abilities'
import type { DeviceRecord, SdkResult } from '../../device/types'
import { ports } from '../../ports'
import type { ProvisioningEvent } from '../../sdk/bridge'
import { setDeviceOnboardingDeploy, startBleScan, stopDeviceOnboarding } from '../../sdk/deviceManager'
import { Toast } from '../../toast'
import { readable } from '../refusals'
import type { Refusal, StartOptions } from '../types'
import { ConfigModel } from './ConfigModel'

const MOST_TRIES = 3
/** Milliseconds after each try, in which the connection settles. */
const PAUSE = 4000
/**
 * In seconds, as `begin` counts them; used when the caller gives no timeout or 0.
 */
const TIMEOUT = 100

/** For appliances without Wi-Fi: starts the Bluetooth scan that finds them. */
export class BleConfigModel extends ConfigModel {
  readonly type = 'BLE'
  /**
   * Field initialisers run after the base constructor, so `productConfig` is already set here.
   */
  readonly configTips = this.productConfig.ble

  needWifiName() {
    return false
  }

  needWifiPassword() {
    return false
  }

  startConfig(): Promise<Partial<SdkResult>> {
    return startBleScan()
  }
}

interface Listeners {
  /** Gets every event that the SDK sends. */
  onWifiProvisioningProgress?: (event: ProvisioningEvent) => void
  onBleConnected?: (device: DeviceRecord) => void
}

/** Sends the Wi-Fi's name and password to an appliance over Bluetooth. An appliance without Wi-Fi is only connected. */
export class BTWifiConfigModel extends ConfigModel {
  readonly type = 'BT_WIFI'
  readonly configTips = this.productConfig.btWifi
  readonly isBle = isBLE(this.productConfig)
  readonly onWifiProvisioningProgress: Listeners['onWifiProvisioningProgress']
  readonly onBleConnected: Listeners['onBleConnected']
  refusal: Refusal | undefined = undefined
  private hasEnded = false

  constructor({ productConfig, ...listeners }: ConstructorParameters<typeof ConfigModel>[0] & Listeners) {
    super({ productConfig })
    this.onWifiProvisioningProgress = listeners.onWifiProvisioningProgress
    this.onBleConnected = listeners.onBleConnected
  }

  needWifiName() {
    return !this.isBle
  }

  needWifiPassword() {
    return !this.isBle
  }

  async startConfig(options?: StartOptions) {
    if (!options) return {}
    // Clearing both lets the same object be started again after `endConfig` or a refusal.
    this.hasEnded = false
    this.refusal = undefined
    const outcome = await (this.isBle ? this.connect(options.device) : this.sendNetwork(options))
    this.sdkRes = outcome
    return outcome
  }

  endConfig() {
    // Set before the rest, so that events arriving while the SDK stops no longer count.
    this.hasEnded = true
    super.endConfig()
    void stopDeviceOnboarding({ id: '', type: 'BLE' })
  }

  private async connect(device?: DeviceRecord): Promise<Partial<SdkResult>> {
    let success = false
    // Without a device the loop doesn't run and the result is a failure. Three failed tries
    // include 12 seconds of pauses.
    for (let tries = 0; device && !success && tries < MOST_TRIES && !this.hasEnded; tries++) {
      success = Boolean((await ports.connectBleDevice(device))?.success)
      // The try may have been ended while the connection was being made; the listener then isn't
      // called, though the result still says success.
      if (success && !this.hasEnded) this.onBleConnected?.(device)
      // The pause follows a success too, so the result comes at least 4 seconds after the
      // connection.
      await wait(PAUSE)
    }
    return { success, data: device }
  }

  private async sendNetwork({ wifiName: ssid = '', password, timeout: given, device }: StartOptions) {
    const timeout = given || TIMEOUT
    const details = { ssid, mode: 4, timeout, isBind: true }
    // No `listener` is passed on, so `begin` only reports the start and sets no timer; the SDK
    // gets the timeout below.
    this.begin(details)
    // Without `device` nothing is sent: the caller only looks for appliances that are already in the network.
    if (!device) return {}
    const { processHandler } = this
    return setDeviceOnboardingDeploy({ id: device.id, type: 'BLE', ssid, password, timeout, processHandler })
  }

  /**
   * An arrow function, because it is handed to the SDK on its own and still needs `this`.
   */
  private processHandler = (event: ProvisioningEvent) => {
    // The listener comes before the check, so it gets events of other steps and those after the
    // end as well.
    this.onWifiProvisioningProgress?.(event)
    const { event: step, message = '', code } = event.data ?? {}
    if (step !== 'QEN_ROUTER_CONNECT_RESULT' || this.hasEnded) return
    let text = readable(message)
    // Only an event with a code is kept as a refusal. If `readable` gave no text, a message
    // containing "密码" selects the password text and anything else the general one. Without a code,
    // a readable message is merely shown.
    if (code) {
      text ||= translate(message.includes('密码') ? 'WIFI_PASSWORD_REFUSED' : 'WIFI_CONNECT_FAIL')
      this.refusal = { text, isWifi: true }
    }
    if (text) Toast.info(text)
  }
}
