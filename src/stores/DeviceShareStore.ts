/*
 * Holds the devices that the user shares and those received from others, and sends the requests
 * that create, accept or edit a share. Both lists load through `refresh`, which stores an answer
 * only if no later request for the same list has begun. Accepting a share reloads the received
 * list; an edit reloads the user's own, even when it was refused. A share id waits in `shareId`
 * until `checkDeviceShare` hands it to `acceptShare`.
 */
import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { translate } from '@/config/i18n/translate'
import { wait } from '@/config/utils/wait'
import { isSameDevice } from '@/services/device/identity'
import type { DeviceIdentity, DeviceRecord } from '@/services/device/types'
import { listOf } from '@/services/request/readers'
import type { RequestResult } from '@/services/request/types'
import type { ShareDeviceEntry, ShareSettings } from '@/services/rest/deviceShare'
import * as api from '@/services/rest/deviceShare'
import { type Refusals, showRefusal, showServerMessage, Toast, whileLoading } from '@/services/toast'
import { LatestAnswer } from './latestAnswer'

const REFUSALS: Refusals = {
  2000057: 'SHARE_FAILURE',
  2000058: 'SHARE_FAILURE',
  2000066: 'YOU_ALREADY_SHARE_THIS_DEVICE_TIP',
}
const READ_ONLY = 1
const REFRESH_DELAY = 500

/** Single devices that the user shares, and those that others share with the user. */
export class DeviceShareStore {
  readonly persisted = { list: listOf(api.sharedDevice), receiveList: listOf(api.sharedDevice) } as const

  /** Id of a share that still has to be accepted. */
  shareId = ''
  /** Chosen for the next share. */
  selectedDevices: DeviceRecord[] = []
  list: ShareDeviceEntry[] = []
  receiveList: ShareDeviceEntry[] = []

  /**
   * One tracker for each list, so a request for one doesn't outdate a running request for the
   * other.
   */
  readonly #answers = { list: new LatestAnswer(), receiveList: new LatestAnswer() }
  #refreshing: Promise<boolean> | undefined = undefined

  constructor() {
    makeAutoObservable(this, { persisted: false, selectedDevices: observableRef }, { autoBind: true })
  }

  resetAccount() {
    this.shareId = ''
    this.selectedDevices = []
    this.list = []
    this.receiveList = []
  }

  /**
   * Loads both lists; resolves to whether that worked. Every refresh of the homes or devices calls this, so calls within
   * the delay share one refresh.
   */
  init() {
    this.#refreshing ??= wait(REFRESH_DELAY).then(async () => {
      // Cleared before the requests start: a call that comes while they run may follow a newer
      // change, so it gets a refresh of its own.
      this.#refreshing = undefined
      const hasList = await this.fetchList()
      // The received list is loaded even if the first one failed; `hasList` only affects the
      // result.
      return (await this.fetchReceiveList()) && hasList
    })
    return this.#refreshing
  }

  fetchList = () => this.refresh('list', api.fetchMyShareDevices)
  fetchReceiveList = () => this.refresh('receiveList', api.fetchShareToMineDevices)

  /** Whether the user may look at this device but not control it. */
  isReadOnly(device: DeviceIdentity & { sno?: string }) {
    // If both sides have a serial number, it alone decides: 'A' and 'B' differ even with equal
    // MACs. Otherwise `isSameDevice` compares them.
    const isMeant = (received: DeviceIdentity & { sno?: string }) =>
      device.sno && received.sno ? received.sno === device.sno : isSameDevice(received, device)
    return this.receiveList.some((received) => isMeant(received) && received.roleType === READ_ONLY)
  }

  updateShareId(shareId: string) {
    this.shareId = shareId
  }

  checkDeviceShare() {
    if (!this.shareId) return
    void this.acceptShare(this.shareId)
    // Emptied without waiting for the answer, so a second call meanwhile doesn't accept the same
    // share again.
    this.shareId = ''
  }

  async acceptShare(shareId: string | number) {
    const result = await whileLoading(api.acceptDeviceShare(shareId))
    if (result.success) {
      Toast.success(translate('ACCEPT_SHARE_SUCCESS'))
      void this.fetchReceiveList()
    } else showServerMessage(result, 'ACCEPT_SHARE_FAIL', REFUSALS)
    return result
  }

  setSelectedDevices(devices: DeviceRecord[]) {
    this.selectedDevices = devices
  }

  createDeviceShareRecord(settings: ShareSettings = {}) {
    const shareDevices = this.selectedDevices.map(({ mac, productKey }) => ({ mac, productKey }))
    return api.createDeviceShareRecord({ shareDevices, ...settings })
  }

  async updateSingleDeviceInfo(rights: api.ShareRights) {
    const result = await api.updateSingleDeviceInfo(rights)
    if (result.success) Toast.success(translate('EDIT_SUCCESS'))
    else showRefusal(result, 'EDIT_FAILURE_PLEASE_RETRY')
    void this.fetchList()
    return result
  }

  private async refresh(
    name: 'list' | 'receiveList',
    fetch: () => Promise<RequestResult<ShareDeviceEntry[]>>,
  ) {
    const isLatest = this.#answers[name].beginRequest()
    const { success, data } = await fetch()
    // An empty array is truthy, so a successful empty answer does clear the list. A failed or
    // outdated one leaves the former entries.
    if (success && data && isLatest()) {
      runInAction(() => {
        this[name] = data
      })
    }
    // True also for an outdated answer that succeeded but wasn't stored.
    return success
  }
}
