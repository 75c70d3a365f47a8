import { makeAutoObservable, observableRef, reaction, runInAction } from 'mobx'
import { isLoggedIn } from '@/config/globals'
import { isSameAlarm } from '@/services/device/alarms'
import { isSameDevice } from '@/services/device/identity'
import type { AlarmInfo, DeviceRecord } from '@/services/device/types'
import { navigation } from '@/services/navigation'
import { getItemCoveringPk } from '@/services/products/ProductLookups'
import { panelProductOf } from '@/services/products/productService'
import type { RootStores } from '@/stores/registry'

type AlarmStores = Pick<RootStores, 'deviceData' | 'deviceList' | 'templates' | 'homes'>

const NEXT_ALARM_DELAY = 300
const DEVICE_PAGE = 'TemplateScreen'

/** Shows the alarms of the user's devices one at a time, the most urgent first. */
export class AlarmQueue {
  alarm: AlarmInfo | undefined = undefined
  shown = false
  /** The device's panel is being loaded. */
  opening = false
  /** True while a device page is open that the user reached from here. */
  #paused = false
  /** The alarms whose pages are open, the latest last. */
  #pages: AlarmInfo[] = []
  #timer: ReturnType<typeof setTimeout> | undefined = undefined
  readonly #stores: AlarmStores

  constructor(stores: AlarmStores) {
    this.#stores = stores
    makeAutoObservable(this, { alarm: observableRef }, { autoBind: true })
  }

  /** Follows the queue; returns the function that stops it. */
  watch() {
    const stop = reaction(
      () => this.#stores.deviceData.alarmQueue,
      (queue) => {
        if (!queue.length) this.reset()
        else if (isLoggedIn()) {
          this.endStalePause()
          this.check()
        }
      },
      { fireImmediately: true },
    )
    return () => {
      stop()
      clearTimeout(this.#timer)
    }
  }

  /** The log-out empties the queue: then the shown alarm closes, too. */
  private reset() {
    this.shown = false
    this.#paused = false
    this.#pages = []
  }

  /**
   * Treats all `#pages` as closed when no device page is open: a page that was opened twice only calls its latest
   * callback.
   */
  private endStalePause() {
    if (navigation.routes().some(({ name }) => name === DEVICE_PAGE)) return
    while (this.#pages.length) this.pageReturned()
  }

  private check() {
    const next = this.firstOfListedDevice()
    if (!next) return
    const isCurrent = this.alarm && isSameAlarm(next, this.alarm)
    if (isCurrent && (this.#paused || this.shown)) return
    if (this.#pages.some((open) => isSameAlarm(open, next))) return
    this.alarm = next
    this.shown = true
  }

  /** Also deletes the alarms before it, whose devices have left the list. */
  private firstOfListedDevice(): AlarmInfo | undefined {
    const { deviceData, deviceList } = this.#stores
    for (const alarm of [...deviceData.alarmQueue]) {
      const device = alarm.device && deviceList.data.find((listed) => isSameDevice(listed, alarm.device!))
      if (device) return { ...alarm, device }
      deviceData.delteAlarmInfo(alarm)
    }
  }

  confirm() {
    this.shown = false
    if (this.alarm) this.#stores.deviceData.delteAlarmInfo(this.alarm)
    this.check()
  }

  /** Opens the device's panel, with the alarm as parameter. */
  async openDevice() {
    const { alarm } = this
    if (!alarm?.device || this.opening) return
    this.opening = true
    const params = await this.panelParams(alarm)
    runInAction(() => {
      this.opening = false
    })
    // Meanwhile the user may have closed the alarm, or another one has replaced it.
    if (!this.shown || this.alarm !== alarm) return
    runInAction(() => {
      this.#paused = true
      this.shown = false
      this.#pages.push(alarm)
    })
    if (!(await this.openPage(alarm.device, { ...params, callback: this.pageReturned }))) this.pageReturned()
  }

  private async panelParams(alarm: AlarmInfo) {
    try {
      const product = panelProductOf(getItemCoveringPk(alarm.device!.productKey))
      const { templates } = this.#stores
      templates.priorityDownloads([product])
      const panel = product && (await templates.asyncGetComponent(product))
      return panel?.getRouterParams?.(alarm)
    } catch (error) {
      console.warn('The panel could not be loaded, so the device opens without its alarm.', error)
    }
  }

  private async openPage(device: DeviceRecord, params: object) {
    try {
      const answer = await this.#stores.homes.goToDevicePage(device, params)
      return answer?.success !== false
    } catch {
      return false
    }
  }

  pageReturned() {
    const alarm = this.#pages.pop()
    if (alarm) this.#stores.deviceData.delteAlarmInfo(alarm)
    if (this.#pages.length) return
    this.#paused = false
    clearTimeout(this.#timer)
    this.#timer = setTimeout(this.check, NEXT_ALARM_DELAY)
  }
}
