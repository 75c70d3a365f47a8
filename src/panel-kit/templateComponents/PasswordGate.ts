import { makeAutoObservable, reaction, runInAction, when } from 'mobx'
import { translate } from '@/config/i18n/translate'
import { CapacityState } from '@/services/device/capacity'
import { getDevicePassword, saveDevicePassword } from '@/services/device/devicePasswords'
import type { DeviceRecord } from '@/services/device/types'
import { isSupportPasswordVerify } from '@/services/products/abilities'
import { getItemCoveringPk } from '@/services/products/ProductLookups'
import { Toast } from '@/services/toast'
import type { RootStores } from '@/stores/registry'

const DIGITS = 6
const MOST_FAILURES = 5
const PACE = 800
/** How long a command waits for an appliance to tell whether it is locked. */
const LONGEST_ANSWER = 5000
const TIME_TO_TYPE = 60_000
const AGAIN_AFTER_NOTHING = 200
/** The panel has gone by then. */
const TOLD_AFTER_TIME = 600
const TOLD_AFTER_FAILURES = 1000

/** Lets nobody into the panel of a locked appliance who doesn't know the password that it reports. */
export class PasswordGate {
  /** How often the question has been put; each time its field is empty. */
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

  /** Returns the function that ends it. */
  start() {
    if (!this.#isNeeded) return () => {}
    this.#ended = false
    const { gates } = this.#stores.quenmarSdk
    const { deviceId = '' } = this.#device
    gates.set(deviceId, this.allows)
    const stop = reaction(
      () => [this.entry, this.isConnected],
      // Nobody is asked for the password while it works: the dialog would cover the stop button.
      () => this.#stores.deviceData.isAtWork(this.#device) || this.decide(),
      { fireImmediately: true, delay: PACE },
    )
    return () => {
      this.#ended = true
      gates.delete(deviceId)
      clearTimeout(this.#timer)
      stop()
    }
  }

  /** While the appliance is out of reach the question waits; its time doesn't. */
  get isVisible() {
    return this.isOpen && this.isConnected
  }

  // --- What the appliance tells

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

  /** Whether the appliance may get a command. It gets none before it has told whether it is locked. */
  async allows() {
    try {
      await when(() => this.entry?.loading === false, { timeout: LONGEST_ANSWER })
    } catch {
      Toast.error(undefined, translate('DEVICE_NO_RESPONSE'))
      return false
    }
    await this.decide()
    return this.#isFree || !this.hasLock
  }

  // --- What the user types

  private ask() {
    if (this.#ended) return
    clearTimeout(this.#timer)
    this.#timer = setTimeout(() => this.leave(TOLD_AFTER_TIME), TIME_TO_TYPE)
    runInAction(() => {
      this.questions += 1
      this.isOpen = true
    })
  }

  private isRight(text: string) {
    return text === String(this.entry?.data.password).padStart(DIGITS, '0')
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
      setTimeout(this.ask, AGAIN_AFTER_NOTHING)
    } else if (this.isRight(text)) this.pass(text)
    else if (++this.#failures >= MOST_FAILURES) this.leave(TOLD_AFTER_FAILURES)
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
