import { makeAutoObservable, reaction, runInAction, when } from 'mobx'
import { translate } from '@/config/i18n/translate'
import { CapacityState } from '@/services/device/capacity'
import { getDevicePassword, saveDevicePassword } from '@/services/device/devicePasswords'
import type { DeviceRecord } from '@/services/device/types'
import { isSupportPasswordVerify } from '@/services/products/abilities'
import { getItemCoveringPk } from '@/services/products/ProductLookups'
import { Toast } from '@/services/toast'
import { lastKnown } from '@/stores/deviceData/DeviceDataStore'
import type { RootStores } from '@/stores/registry'

const DIGITS = 6
const MAX_FAILURES = 5
const DECISION_DELAY = 800
/** Milliseconds that a command waits for the appliance to report whether it is locked. */
const REPORT_TIMEOUT = 5000
const TIME_TO_TYPE = 60_000
const REOPEN_DELAY = 200
/** Both messages wait until the panel has closed. */
const TIMEOUT_MESSAGE_DELAY = 600
const FAILURES_MESSAGE_DELAY = 1000

/** Closes the panel of a locked appliance to people without its password. The appliance itself reports the password. */
export class PasswordGate {
  /** How often the password was asked for. As the dialog's `key` it empties the field each time. */
  questions = 0
  isOpen = false

  readonly #device: DeviceRecord
  readonly #stores: RootStores
  readonly #close: () => void
  readonly #isNeeded: boolean
  #decision: Promise<void> | undefined
  #isFree = false
  #ended = false
  #failures = 0
  #timer: ReturnType<typeof setTimeout> | undefined

  constructor(stores: RootStores, device: DeviceRecord, close: () => void) {
    this.#stores = stores
    this.#device = device
    this.#close = close
    this.#isNeeded = isSupportPasswordVerify(getItemCoveringPk(device.productKey) ?? undefined)
    makeAutoObservable(this, {}, { autoBind: true })
  }

  /** Returns the function that removes the gate. */
  start() {
    if (!this.#isNeeded) return () => {}
    this.#ended = false
    const { gates } = this.#stores.quenmarSdk
    const { deviceId = '' } = this.#device
    gates.set(deviceId, this.allows)
    const stop = reaction(
      () => [this.entry, this.isConnected],
      // Not while the appliance is working: the dialog would cover the stop button.
      () => this.#stores.deviceData.isAtWork(this.#device) || this.decide(),
      { fireImmediately: true, delay: DECISION_DELAY },
    )
    return () => {
      this.#ended = true
      gates.delete(deviceId)
      clearTimeout(this.#timer)
      stop()
    }
  }

  /** The dialog is hidden while the appliance is offline, but the time to answer runs on. */
  get isVisible() {
    return this.isOpen && this.isConnected
  }

  // --- The appliance's state

  private get entry() {
    return this.#stores.deviceData.data.get(this.#device.deviceId ?? '')
  }

  private get hasLock() {
    const { password, password_control } = this.entry?.data ?? {}
    return password !== undefined && password_control === true
  }

  private get isConnected() {
    const { bleCapacityMap, wifiCapacityMap } = this.#stores.deviceList
    const { deviceId = '' } = this.#device
    return [bleCapacityMap, wifiCapacityMap].some((map) => map.get(deviceId) === CapacityState.controllable)
  }

  private decide() {
    if (this.isConnected && !this.#ended && this.hasLock) this.#decision ??= this.tryRemembered()
    return this.#decision
  }

  private async tryRemembered() {
    if (this.entry?.data.password_power !== true) {
      this.#isFree = true
      return
    }
    const remembered = await getDevicePassword(this.#device)
    if (this.#ended) return
    if (remembered && this.isRight(remembered)) this.pass(remembered)
    else this.ask()
  }

  /** Whether the appliance may get a command. It gets none before it has reported whether it is locked. */
  async allows() {
    try {
      await when(() => this.entry?.loading === false, { timeout: REPORT_TIMEOUT })
    } catch {
      Toast.error(undefined, translate('DEVICE_NO_RESPONSE'))
      return false
    }
    await this.decide()
    return this.#isFree || !this.hasLock
  }

  // --- The dialog

  private ask() {
    if (this.#ended) return
    clearTimeout(this.#timer)
    this.#timer = setTimeout(() => this.leave(TIMEOUT_MESSAGE_DELAY), TIME_TO_TYPE)
    runInAction(() => {
      this.questions += 1
      this.isOpen = true
    })
  }

  /** After a return to the app, the appliance has yet to report its password again. */
  private isRight(text: string) {
    return text === String(lastKnown(this.entry).password).padStart(DIGITS, '0')
  }

  private pass(password: string) {
    clearTimeout(this.#timer)
    this.#isFree = true
    void saveDevicePassword({ device: this.#device, password })
  }

  confirm(text: string) {
    this.isOpen = false
    if (!text) {
      Toast.info(translate('PLEASE_INPUT_PASSWORD'))
      setTimeout(this.ask, REOPEN_DELAY)
    } else if (this.isRight(text)) this.pass(text)
    else if (++this.#failures >= MAX_FAILURES) this.leave(FAILURES_MESSAGE_DELAY)
    else {
      Toast.fail(translate('PASSWORD_ERROR'))
      this.ask()
    }
  }

  cancel() {
    this.isOpen = false
    this.#close()
  }

  private leave(delay: number) {
    clearTimeout(this.#timer)
    this.cancel()
    setTimeout(() => Toast.fail(translate('PASSWORD_VERIFY_TIMEOUT_TIP')), delay)
  }
}
