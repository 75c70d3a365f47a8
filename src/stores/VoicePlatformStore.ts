import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import type { HelpItem } from '@/config/templateConfig'
import * as api from '@/services/rest/voicePlatforms'
import { LatestAnswer } from './latestAnswer'

/** The configuration of a voice assistant, and its link to the user's account. */
export interface VoicePlatformEntry {
  type: string
  /** Its number on the server. */
  typeNum: number
  name: string
  /** Its own app: a link on an iPhone, a package on Android. */
  scheme: { iOS: string; android: string }
  statisticsType: string
  /** Name under which people find this app's skill in the assistant's own app. */
  skillName?: string
  content?: HelpItem[]
  authCode?: string
  open?: boolean
}

const NOT_LINKED = '1000071'

/** The voice assistants that are linked to the account, and the one whose page is open. */
export class VoicePlatformStore {
  list: api.VoiceLink[] = []
  /** `list` has been loaded. */
  isKnown = false
  auth: Partial<VoicePlatformEntry> = {}

  readonly #lists = new LatestAnswer()

  constructor() {
    makeAutoObservable(this, { list: observableRef, auth: observableRef }, { autoBind: true })
  }

  resetAccount() {
    this.list = []
    this.isKnown = false
    this.auth = {}
  }

  async queryAuthList() {
    // The new object makes all earlier requests outdated: their answers may lack a platform that was linked since.
    const isLatest = this.#lists.beginRequest({})
    const answer = await api.getAuthList()
    runInAction(() => {
      if (!answer.success || !isLatest()) return
      this.list = answer.data ?? []
      this.isKnown = true
    })
    return answer
  }

  async getAuthCode(body: { area: string; type: number }) {
    const answer = await api.getAuthCode(body)
    if (answer.success) this.change(body.type, { authCode: answer.data?.authCode })
    return answer
  }

  async cancelAuth(type: number) {
    const answer = await api.cancelAuth(type)
    const isOver = answer.success || String(answer.code) === NOT_LINKED
    if (isOver) this.change(type, { authCode: undefined, open: false })
    return { ...answer, success: isOver }
  }

  pushEditPlatform(entry: VoicePlatformEntry) {
    this.auth = entry
  }

  /** Does nothing if another platform was opened before the answer came. */
  private change(type: number, changes: Partial<VoicePlatformEntry>) {
    if (this.auth.typeNum === type) this.auth = { ...this.auth, ...changes }
  }
}
