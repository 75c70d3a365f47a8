import dayjs, { type Dayjs } from 'dayjs'
import { makeAutoObservable, observableRef } from 'mobx'
import { globals } from '@/config/globals'
import { isSameDevice } from '@/services/device/identity'
import type { DeviceRecord } from '@/services/device/types'
import type { NoticeMessage, UserNoticeSetting } from '@/services/rest/messages'
import * as api from '@/services/rest/messages'
import { LatestAnswer } from '../latestAnswer'
import type { RootStores } from '../registry'

const POLL = 4000
const SAVE_AFTER = 500

export type Notice = Omit<NoticeMessage, 'ctime'> & { ctime: Dayjs }

/** The user's notices, fetched again and again while somebody is logged in, and which of them are wanted. */
export class MessageStore {
  data: Notice[] = []
  /** Empty until it is loaded. */
  setting: Partial<UserNoticeSetting> = {}
  /** The notices of one device or scene that are being looked at; a scene's come without a device. */
  editDeviceMessages: { device?: DeviceRecord; content?: Notice[] } = {}

  private readonly stores: RootStores
  private readonly lists = new LatestAnswer()
  private readonly settings = new LatestAnswer()
  /** Changes that the server may not know yet. */
  private unsaved: Partial<UserNoticeSetting> = {}
  private saving: ReturnType<typeof setTimeout> | undefined = undefined
  private saves = 0

  constructor(stores: RootStores) {
    this.stores = stores
    makeAutoObservable<this, 'stores' | 'lists' | 'settings' | 'unsaved' | 'saving' | 'saves'>(
      this,
      {
        stores: false,
        lists: false,
        settings: false,
        unsaved: false,
        saving: false,
        saves: false,
        data: observableRef,
        setting: observableRef,
        editDeviceMessages: observableRef,
      },
      { autoBind: true },
    )
    setInterval(() => {
      if (globals.token) void this.getMessages()
    }, POLL)
  }

  resetAccount() {
    clearTimeout(this.saving)
    this.unsaved = {}
    this.data = []
    this.setting = {}
    this.editDeviceMessages = {}
  }

  // Notices

  get haveUnreadMessage() {
    return this.haveUnread(this.data)
  }

  haveUnread(list?: Notice[]) {
    return (list ?? []).some((notice) => notice.read === false && this.concerns(notice))
  }

  /** Notices of scenes and devices that are gone bother nobody, unless they wait for an answer. */
  private concerns({ sceneId, mac, pk = '', noticeType, handle }: Notice) {
    const { scenes, deviceList } = this.stores
    if (sceneId) return [...scenes.manualData, ...scenes.autoData].some(({ id }) => id === sceneId)
    const known =
      mac && deviceList.data.some((device: DeviceRecord) => isSameDevice(device, { mac, productKey: pk }))
    return known || ([4, 5].includes(noticeType) && handle === 1)
  }

  async getMessages() {
    const isDue = this.lists.ask()
    const { success, data } = await api.getUserMessage()
    if (!success || !data || !isDue()) return
    this.setMessages(data.map((notice) => ({ ...notice, ctime: dayjs(notice.ctime) })))
  }

  private setMessages(notices: Notice[]) {
    this.data = notices
  }

  setEditDeviceMessages(messages: { device?: DeviceRecord; content?: Notice[] }) {
    this.editDeviceMessages = messages
  }

  // What the user wants to hear of

  get notifiSwitch() {
    const { alarmMsg, deviceMsg, errorMsg, linkMsg } = this.setting
    return [alarmMsg, deviceMsg, errorMsg, linkMsg].every((on) => on === true)
  }

  changeNotifiSwitch(on: boolean) {
    this.updateSetting({ alarmMsg: on, deviceMsg: on, errorMsg: on, linkMsg: on })
  }

  async getSetting(): Promise<void> {
    const isDue = this.settings.ask()
    const { saves } = this
    const { success, data } = await api.getUserMessageSetting()
    if (!success || !data || !isDue()) return
    // The server may have answered before it heard of a change that is saved by now.
    if (saves !== this.saves) return this.getSetting()
    // What was switched meanwhile stays switched.
    this.setSetting({ ...data, ...this.unsaved })
    if (data.zone === null) await this.updateSettingToService()
  }

  private setSetting(setting: Partial<UserNoticeSetting>) {
    this.setting = setting
  }

  /** Shows at once; changes in quick succession are saved together. */
  updateSetting(changes: Partial<UserNoticeSetting>) {
    this.setting = { ...this.setting, ...changes }
    this.unsaved = { ...this.unsaved, ...changes }
    clearTimeout(this.saving)
    this.saving = setTimeout(this.updateSettingToService, SAVE_AFTER)
  }

  async updateSettingToService() {
    const { unsaved } = this
    await api.updateUserMessageSetting({ ...this.setting, zone: dayjs().utcOffset() / 60 })
    this.saves += 1
    if (this.unsaved === unsaved) this.unsaved = {}
  }
}
