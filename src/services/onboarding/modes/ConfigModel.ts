import type { IProduct, TNetworkConfigTypeEnu } from '@/config/products/types'
import { createUUID32 } from '@/config/utils/text'
import type { SdkResult } from '../../device/types'
import type { RequestResult } from '../../request/types'
import { reportStartConfigWifiEvent, reportStopConfigWifiEvent } from '../telemetry'
import type { OnboardingMode, StartOptions } from '../types'

/**
 * One try to add an appliance, from the guide to its end. It is passed from page to page, so it never keeps the
 * password.
 */
export abstract class ConfigModel implements OnboardingMode {
  abstract readonly type: TNetworkConfigTypeEnu
  readonly productConfig: IProduct
  readonly configTips: any = undefined
  /** Sent with the reports of this try, to tell that they belong together. */
  readonly eventID = createUUID32()
  sdkRes?: Partial<SdkResult>
  paasRes?: RequestResult
  saasRes?: RequestResult
  private timer?: ReturnType<typeof setTimeout>
  private listener?: StartOptions['listener']

  constructor({ productConfig }: { productConfig: IProduct }) {
    this.productConfig = productConfig
  }

  needWifiName() {
    return true
  }

  needWifiPassword() {
    return true
  }

  async startConfig(options: StartOptions = {}): Promise<Partial<SdkResult>> {
    this.begin(options)
    return {}
  }

  /** Reports the start, without the password. A `listener` is called after `timeout` seconds. */
  protected begin({ key, password, listener, ...details }: StartOptions & { key?: string }) {
    void reportStartConfigWifiEvent(details, this.productConfig.productKey, this.eventID)
    if (!listener || !details.timeout) return
    this.listener = listener
    this.clearTimeoutTimer()
    this.timer = setTimeout(this.timeoutHandle, details.timeout * 1000)
  }

  endConfig() {
    const { paasRes, saasRes, sdkRes, eventID } = this
    void reportStopConfigWifiEvent({
      devices: paasRes?.data ? [paasRes.data] : [],
      paasRes,
      saasRes,
      sdkRes,
      eventID,
      productKey: this.productConfig.productKey,
    })
    this.clearTimeoutTimer()
  }

  timeoutHandle = () => this.listener?.timeOutEevnt?.()

  clearTimeoutTimer() {
    clearTimeout(this.timer)
  }
}
