import dayjs from 'dayjs'
import { makeAutoObservable, observableRef, observe } from 'mobx'
import { globals, isLoggedIn } from '@/config/globals'
import { translate } from '@/config/i18n/translate'
import { appLife } from '@/platform/appLife'
import { isSameDevice, isSharedToUser } from '@/services/device/identity'
import type { DeviceRecord } from '@/services/device/types'
import { formatPumpWorkTime } from '@/services/pump/levelCodec'
import { addSuckRecord } from '@/services/rest/pumping'
import { Toast } from '@/services/toast'
import type { RootStores } from './registry'

type Values = Record<string, any>

/** `duration` is in seconds; `at` is when the pump last reported, in milliseconds. */
interface Pumping {
  duration: number
  at: number
}

/** Milliseconds. Older panels save the record themselves when a pumping ends: the app gives them time to do so. */
const PANEL_SAVE_TIME = 2000
/** Milliseconds until records are sent again; doubled after each try. */
const FIRST_RETRY_DELAY = 15_000

/** Notices when a pumping has ended, whatever page is open, and keeps its record until the server has saved it. */
export class PumpingsStore {
  /** Pumpings under way, by `deviceId`. */
  running: Record<string, Pumping> = {}
  /** Records that the server doesn't have yet. */
  ended: Values[] = []
  readonly persisted = { running: 'object', ended: 'list' } as const

  readonly #stores: RootStores
  #isSaving = false
  #timer: ReturnType<typeof setTimeout> | undefined = undefined

  /** The registry has to create `deviceData` before this store. */
  constructor(stores: RootStores) {
    this.#stores = stores
    makeAutoObservable(
      this,
      { persisted: false, running: observableRef, ended: observableRef },
      { autoBind: true },
    )
    observe(stores.deviceData.data, (change) => {
      if (change.type !== 'delete') this.takeReport(change.name, change.newValue.data)
    })
    appLife.onStateChange((state) => state === 'active' && this.save())
  }

  restored() {
    this.saveAfter(FIRST_RETRY_DELAY)
  }

  resetAccount() {
    this.running = {}
    this.ended = []
  }

  private takeReport(deviceId: string, { work_status, work_sum_time }: Values) {
    if (work_status === undefined) return
    const duration = Number(work_sum_time) || 0
    const former = this.running[deviceId]
    if (!Number(work_status)) {
      if (former) setTimeout(() => this.end(deviceId, former), PANEL_SAVE_TIME)
      return
    }
    // The time has gone back: the pump has ended one pumping and begun another while the app was disconnected.
    if (former && duration < former.duration) this.end(deviceId, former)
    const device = this.find(deviceId)
    if (duration && device && (former || this.isUsedHere(device))) {
      this.running = { ...this.running, [deviceId]: { duration, at: Date.now() } }
    }
  }

  /** A pump that somebody else shares only counts while its panel is open: otherwise the owner may be using it. */
  private isUsedHere(device: DeviceRecord) {
    const { deviceList, quenmarSdk } = this.#stores
    const { activeDevice } = deviceList
    const isOpen = activeDevice && quenmarSdk.targets(activeDevice).some((one) => isSameDevice(one, device))
    return quenmarSdk.checkCanWrite({ device }) && (isOpen || !isSharedToUser(device))
  }

  private end(deviceId: string, pumping: Pumping) {
    const device = this.find(deviceId)
    if (!device || this.running[deviceId] !== pumping) return
    this.forget(deviceId)
    const { sno, mac, productKey } = device
    const { duration, at } = pumping
    this.ended = [
      ...this.ended,
      { sno, mac, productKey, duration, logDate: dayjs(at).format('YYYY-MM-DD HH:mm:ss') },
    ]
    void this.save()
  }

  /** A panel is saving this pump's record: the app must not save it a second time. */
  leaveToPanel(sno?: string) {
    const pump = this.#stores.deviceList.data.find((device) => device.sno === sno)
    this.forget(pump?.deviceId ?? '')
  }

  private find(deviceId: string) {
    return this.#stores.deviceList.data.find((device) => device.deviceId === deviceId)
  }

  private forget(deviceId: string) {
    const { [deviceId]: _, ...others } = this.running
    this.running = others
  }

  // --- Saving records

  private saveAfter(pause: number) {
    clearTimeout(this.#timer)
    if (this.ended.length) this.#timer = setTimeout(() => void this.save(2 * pause), pause)
  }

  private async save(nextPause = FIRST_RETRY_DELAY) {
    if (this.#isSaving || !isLoggedIn()) return
    this.#isSaving = true
    const { session } = globals
    for (const record of this.ended) {
      // After a logout the rest isn't sent: it would go to the next account.
      if (session !== globals.session) break
      const { success } = await addSuckRecord(record)
      if (success) this.drop(record)
    }
    this.#isSaving = false
    this.saveAfter(nextPause)
  }

  private drop(saved: Values) {
    this.ended = this.ended.filter((record) => record !== saved)
    const time = formatPumpWorkTime(saved.duration)
    Toast.success(`${translate('吸奶记录')} · ${time}`, translate('保存成功'))
  }
}
