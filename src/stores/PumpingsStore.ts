import dayjs from 'dayjs'
import { makeAutoObservable, observableRef, observe } from 'mobx'
import { appEvents } from '@/config/events'
import { globals } from '@/config/globals'
import { translate } from '@/config/i18n/translate'
import { appLife } from '@/platform/appLife'
import { isSameDevice, isSharedToUser } from '@/services/device/identity'
import type { DeviceRecord } from '@/services/device/types'
import { formatPumpWorkTime } from '@/services/pump/levelCodec'
import { parseSuckRecordItem } from '@/services/records/records'
import { addSuckRecord } from '@/services/rest/pumping'
import { Toast } from '@/services/toast'
import type { RootStores } from './registry'

type Values = Record<string, any>

/** What a pump has done so far: in seconds, and when it was last heard of, in milliseconds. */
interface Pumping {
  duration: number
  at: number
}

/** Earlier panels write a pumping down themselves, as soon as it has ended. */
const LEFT_TO_PANEL = 2000
/** Until the next try; each time twice as long. */
const FIRST_PAUSE = 15_000

/** Hears when a pump has ended a pumping, whatever page is open, and keeps its record until the servers have it. */
export class PumpingsStore {
  /** Under way, by `deviceId`. */
  running: Record<string, Pumping> = {}
  /** Records that the servers don't have yet. */
  ended: Values[] = []
  readonly persisted = { running: 'object', ended: 'list' } as const

  readonly #stores: RootStores
  #isSaving = false
  #timer: ReturnType<typeof setTimeout> | undefined = undefined

  /** The appliances' data must be in the registry before. */
  constructor(stores: RootStores) {
    this.#stores = stores
    makeAutoObservable(
      this,
      { persisted: false, running: observableRef, ended: observableRef },
      { autoBind: true },
    )
    observe(stores.deviceData.data, (change) => {
      if (change.type !== 'delete') this.hear(change.name, change.newValue.data)
    })
    appLife.onStateChange((state) => state === 'active' && this.save())
  }

  restored() {
    this.saveAfter(FIRST_PAUSE)
  }

  resetAccount() {
    this.running = {}
    this.ended = []
  }

  private hear(deviceId: string, { work_status, work_sum_time }: Values) {
    if (work_status === undefined) return
    const duration = Number(work_sum_time) || 0
    const former = this.running[deviceId]
    if (!Number(work_status)) {
      if (former) setTimeout(() => this.end(deviceId, former), LEFT_TO_PANEL)
      return
    }
    // While the app didn't hear it, it has ended that one and begun another.
    if (former && duration < former.duration) this.end(deviceId, former)
    const device = this.find(deviceId)
    if (duration && device && (former || this.isUsedHere(device))) {
      this.running = { ...this.running, [deviceId]: { duration, at: Date.now() } }
    }
  }

  /** Somebody else's pump, which is only near, writes nothing into this account. */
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

  /** A panel writes down itself what this pump has just done. */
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

  // --- To the servers

  private saveAfter(pause: number) {
    clearTimeout(this.#timer)
    if (this.ended.length) this.#timer = setTimeout(() => void this.save(2 * pause), pause)
  }

  private async save(nextPause = FIRST_PAUSE) {
    if (this.#isSaving || !globals.token) return
    this.#isSaving = true
    const { session } = globals
    for (const record of this.ended) {
      // The next account on this phone gets none of them.
      if (session !== globals.session) break
      const { success } = await addSuckRecord(record)
      if (success) this.drop(record)
    }
    this.#isSaving = false
    this.saveAfter(nextPause)
  }

  private drop(saved: Values) {
    this.ended = this.ended.filter((record) => record !== saved)
    const record = parseSuckRecordItem({ ...saved, date: saved.logDate })
    const time = formatPumpWorkTime(saved.duration)
    Toast.success(`${translate('吸奶记录')} · ${time}`, translate('保存成功'))
    appEvents.emit('recorded', { kind: 'pumping', deed: 'added', record: { ...record } })
  }
}
