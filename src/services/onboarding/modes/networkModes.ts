import { getGroupProductWithID } from '@/services/products/productLists'
import { setDeviceOnboardingDeploy, stopDeviceOnboarding } from '../../sdk/deviceManager'
import type { StartOptions } from '../types'
import { ConfigModel } from './ConfigModel'

interface Deployment {
  mode: number
  /** Seconds. */
  timeout: number
  /** The SDK binds the appliance itself. */
  isBind: boolean
  /** The phone has no Internet until the SDK has ended: the start is reported afterwards. */
  isOffline?: boolean
}

/** The SDK finds the appliance itself, in the way that its `mode` says. */
abstract class DeployedModel extends ConfigModel {
  protected abstract readonly deployment: Deployment

  async startConfig(options?: StartOptions) {
    if (!options) return {}
    const { isOffline, ...way } = this.deployment
    const family = getGroupProductWithID(this.productConfig)
    const order = {
      ssid: options.wifiName ?? '',
      key: options.password,
      mode: way.mode,
      timeout: options.timeout || way.timeout,
      qagentTypes: [...new Set(family.flatMap(({ moduleType = [] }) => moduleType))],
      softAPSSIDPrefix: this.productConfig.softAPSSIDPrefix,
      isBind: way.isBind,
    }
    if (!isOffline) this.begin(order)
    const outcome = await setDeviceOnboardingDeploy(order)
    if (isOffline) this.begin(order)
    this.sdkRes = outcome
    return outcome
  }

  endConfig() {
    super.endConfig()
    void stopDeviceOnboarding({ id: '' })
  }
}

/** The phone broadcasts the Wi-Fi's name and password to all appliances in reach. */
export class WaveCastConfigModel extends DeployedModel {
  readonly type = 'WAVE_CAST'
  readonly configTips = this.productConfig.waveCast
  protected readonly deployment = { mode: 2, timeout: 100, isBind: false }
}

/** The phone joins the appliance's own Wi-Fi to give it the name and password of the home's. */
export class SoftApConfigModel extends DeployedModel {
  readonly type = 'SOFT_AP'
  readonly configTips = this.productConfig.softAp
  protected readonly deployment = { mode: 0, timeout: 100, isBind: true, isOffline: true }
}

export class NFCConfigModel extends DeployedModel {
  readonly type = 'NFC'
  protected readonly deployment = { mode: 5, timeout: 60, isBind: false }
}

/** For an appliance that is in the network already: the SDK's list of devices shows it. */
export class LanConfigModel extends ConfigModel {
  readonly type = 'LAN'
  readonly configTips = this.productConfig.waveCast

  needWifiPassword() {
    return false
  }
}
