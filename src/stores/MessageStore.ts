import dayjs, { type Dayjs } from 'dayjs'
import { makeAutoObservable, observableRef } from 'mobx'
import { globals, isLoggedIn } from '@/config/globals'
import { phoneZone } from '@/services/clockZone'
import { isSameDevice } from '@/services/device/identity'
import type { DeviceIdentity, DeviceRecord } from '@/services/device/types'
import { afterTurns } from '@/services/request/inSession'
import type { NoticeMessage, NoticeSource, UserNoticeSetting } from '@/services/rest/messages'
import * as api from '@/services/rest/messages'
import { showRefusal } from '@/services/toast'
import { LatestAnswer } from './latestAnswer'
import type { RootStores } from './registry'

const POLL_PERIOD = 4000
const SAVE_AFTER = 500

export type Notice = Omit<NoticeMessage, 'ctime'> & { ctime: Dayjs }
type Setting = Partial<UserNoticeSetting>

const withDates = (notices: NoticeMessage[]): Notice[] =>
  notices.map((notice) => ({ ...notice, ctime: dayjs(notice.ctime) }))

/** The user's notices, which are polled while somebody is logged in, and the notification setting. */
export class MessageStore {
  data: Notice[] = []
  /** The notices of the device or scene whose page is open; without `device` they are a scene's. */
  editDeviceMessages: { device?: DeviceRecord; content?: Notice[] } = {}

  readonly #stores: RootStores
  readonly #lists = new LatestAnswer()
  readonly #settings = new LatestAnswer()
  /** The answer that `data` was made from, as JSON. */
  #answer = ''
  /** The setting on the server; undefined until it is loaded. */
  private saved: Setting | undefined = undefined
  /** Changes that the server may not know yet. */
  private unsaved: Setting = {}
  #timer: ReturnType<typeof setTimeout> | undefined = undefined

  constructor(stores: RootStores) {
    this.#stores = stores
    makeAutoObservable<this, 'saved' | 'unsaved'>(
      this,
      {
        data: observableRef,
        saved: observableRef,
        unsaved: observableRef,
        editDeviceMessages: observableRef,
      },
      { autoBind: true },
    )
    setInterval(() => {
      if (isLoggedIn()) void this.getMessages()
    }, POLL_PERIOD)
  }

  resetAccount() {
    clearTimeout(this.#timer)
    this.unsaved = {}
    this.saved = undefined
    this.setMessages([], '')
    this.editDeviceMessages = {}
  }

  // Notices

  get haveUnreadMessage() {
    return this.haveUnread(this.data)
  }

  haveUnread(list?: Notice[]) {
    return (list ?? []).some((notice) => notice.read === false && this.isRelevant(notice))
  }

  /** Whether the notice's scene or device still exists, or the notice waits for the user's answer. */
  private isRelevant({ sceneId, mac, pk = '', noticeType, handle }: Notice) {
    const { scenes, deviceList } = this.#stores
    if (sceneId) return [...scenes.manualData, ...scenes.autoData].some(({ id }) => id === sceneId)
    const isListed =
      mac && deviceList.data.some((device: DeviceRecord) => isSameDevice(device, { mac, productKey: pk }))
    return isListed || ([4, 5].includes(noticeType) && handle === 1)
  }

  async getMessages() {
    const isLatest = this.#lists.beginRequest()
    const { success, data } = await api.getUserMessage()
    if (!success || !data || !isLatest()) return
    // Usually nothing has changed: then `data` stays the same, and nothing renders.
    const answer = JSON.stringify(data)
    if (answer !== this.#answer) this.setMessages(withDates(data), answer)
  }

  private setMessages(notices: Notice[], answer: string) {
    this.data = notices
    this.#answer = answer
  }

  // Notices of one device or scene

  getDeviceMessages = ({ productKey, mac }: DeviceIdentity) => this.messagesOf({ productKey, mac })
  getSceneMessages = (sceneId: number) => this.messagesOf({ sceneId })
  readDeviceMessages = ({ productKey, mac }: DeviceIdentity) => api.readAllUserMessage({ productKey, mac })
  readSceneMessages = (sceneId: number) => api.readAllUserMessage({ sceneId })
  readUserMessage = ({ id }: Pick<Notice, 'id'>) => api.readUserMessage(id)
  deleteUserMessages = (ids: number[]) => api.deleteUserMessages(ids)

  private async messagesOf(source: NoticeSource) {
    const answer = await api.getUserMessage(source)
    return { ...answer, data: withDates(answer.success ? (answer.data ?? []) : []) }
  }

  setEditDeviceMessages(messages: { device?: DeviceRecord; content?: Notice[] }) {
    this.editDeviceMessages = messages
  }

  // The notification setting

  /** Empty until it is loaded or changed. Includes changes that aren't saved yet. */
  get setting(): Setting {
    return { ...this.saved, ...this.unsaved }
  }

  get isSettingLoaded() {
    return !!this.saved
  }

  get notifiSwitch() {
    const { alarmMsg, deviceMsg, errorMsg, linkMsg } = this.setting
    return [alarmMsg, deviceMsg, errorMsg, linkMsg].every((on) => on === true)
  }

  changeNotifiSwitch(on: boolean) {
    this.updateSetting({ alarmMsg: on, deviceMsg: on, errorMsg: on, linkMsg: on })
  }

  async getSetting(): ReturnType<typeof api.getUserMessageSetting> {
    const isLatest = this.#settings.beginRequest()
    const answer = await afterTurns('notices', api.getUserMessageSetting)
    const { success, data } = answer
    if (!success || !data || !isLatest()) return answer
    this.setSaved(data)
    if (data.zone === null) await this.updateSettingToService()
    return answer
  }

  /** Sets the server's setting. Changes that were `sent` are no longer unsaved, whether accepted or refused. */
  private setSaved(saved: Setting | undefined, sent: Setting = {}) {
    this.saved = saved
    const isOpen = ([name, value]: [string, unknown]) => value !== sent[name as keyof Setting]
    this.unsaved = Object.fromEntries(Object.entries(this.unsaved).filter(isOpen))
  }

  /** Changes in quick succession are saved together. */
  updateSetting(changes: Setting) {
    this.unsaved = { ...this.unsaved, ...changes }
    clearTimeout(this.#timer)
    this.#timer = setTimeout(this.updateSettingToService, SAVE_AFTER)
  }

  /** Saves without delay; resolves when the server has answered. */
  async saveSetting(changes: Setting) {
    this.updateSetting(changes)
    clearTimeout(this.#timer)
    await this.updateSettingToService()
  }

  async updateSettingToService() {
    const { session } = globals
    const { unsaved } = this
    const answer = await api.updateUserMessageSetting({ ...unsaved, zone: phoneZone() })
    if (session !== globals.session) return
    this.setSaved(answer.success ? answer.data : this.saved, unsaved)
    if (!answer.success && Object.keys(unsaved).length) showRefusal(answer, 'EDIT_FAILURE_PLEASE_RETRY')
  }
}
