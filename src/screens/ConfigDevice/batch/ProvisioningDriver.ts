import { reaction } from 'mobx'
import { modelFor } from '@/services/onboarding/modes'
import { getConfigFailRouterName, goToFailPage } from '@/services/onboarding/routing'
import type { ConfigQueueItem, WifiCredentials } from '@/services/onboarding/types'
import { getItemForPk } from '@/services/products/productService'
import type { RootStores } from '@/stores/registry'

export interface DriverInputs {
  /** The network that picked appliances get; without one, those that need it wait. */
  ssid?: WifiCredentials | null
  /** Bluetooth and all that it needs are there. */
  enable: boolean
}

/** Starts what was picked, as long as its page has the say. */
export class ProvisioningDriver {
  private readonly stores: RootStores
  private inputs: DriverInputs = { enable: false }
  private stopWatching: (() => void) | undefined

  constructor(stores: RootStores) {
    this.stores = stores
  }

  start() {
    this.stopWatching = reaction(() => this.stores.connectState.waitList, this.startNext)
    this.startNext()
  }

  stop() {
    this.stopWatching?.()
    this.stopWatching = undefined
    this.stores.connectState.isHeld = false
  }

  update(inputs: DriverInputs) {
    const wasEnabled = this.inputs.enable
    this.inputs = inputs
    if (!this.stopWatching) return
    this.startNext()
    if (wasEnabled && !inputs.enable) this.stores.connectState.endConfig()
  }

  private startNext = () => {
    const { connectState } = this.stores
    const { ssid = null, enable } = this.inputs
    connectState.setNetwork(ssid)
    connectState.isHeld = !enable
    connectState.startNextConfigIfNeeded()
  }

  get hasStartConfig() {
    return this.stores.connectState.hasStartConfig
  }

  cancelConfigDevice(entry: ConfigQueueItem) {
    this.stores.connectState.cancelConfigDevice(entry)
  }

  /** Why this one, or else the latest, could not be added. */
  goToFailPage(entry?: ConfigQueueItem) {
    const product = entry && getItemForPk(entry.productKey)
    const configModel = product ? modelFor(product) : this.stores.connectState.configModelRef
    const routeName = getConfigFailRouterName(configModel)
    if (!configModel || !routeName) return
    const params = {
      configModel,
      key: configModel.type,
      hideResetBtn: true,
      showRetryButton: false,
      showStepTitle: false,
      showWifiEditButton: false,
    }
    goToFailPage({ routeName, params })
  }
}
