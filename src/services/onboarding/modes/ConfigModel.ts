import type { IProduct, TNetworkConfigTypeEnu } from '@/config/products/types'
import { createUUID32 } from '@/config/utils/text'
import type { SdkResult } from '../../device/types'
import type { RequestResult } from '../../request/types'
import { reportStartConfigWifiEvent, reportStopConfigWifiEvent } from '../telemetry'
import type { OnboardingMode, StartOptions } from '../types'

/** One try, from the guide's page to its end. It travels from page to page and so never keeps the password. */
export abstract class ConfigModel implements OnboardingMode {
  abstract readonly type: TNetworkConfigTypeEnu
  readonly productConfig: IProduct
  readonly configTips: any = undefined
  /** Ties the reports of this try together. */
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

  /** Reports the start, all but the password, and waits as long as a listener wants to be told of. */
  protected begin({ key, password, listener, ...told }: StartOptions & { key?: string }) {
    void reportStartConfigWifiEvent(told, this.productConfig.productKey, this.eventID)
    if (!listener || !told.timeout) return
    this.listener = listener
    this.clearTimeoutTimer()
    this.timer = setTimeout(this.timeoutHandle, told.timeout * 1000)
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
