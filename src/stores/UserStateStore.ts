import dayjs from 'dayjs'
import { makeAutoObservable, runInAction } from 'mobx'
import { translate } from '@/config/i18n/translate'
import type { UserInfo } from '@/services/account/types'
import { requestsInOrder } from '@/services/request/inSession'
import type { RequestResult } from '@/services/request/types'
import * as api from '@/services/rest/account'
import { showRefusal, Toast } from '@/services/toast'

type Callback = (result: RequestResult) => void

/** What a saved profile consists of; the server takes the whole of it each time. */
const PROFILE = [
  'address',
  'avatar',
  'nickname',
  'gender',
  'identity',
  'birthday',
  'mobile',
  'email',
] as const

/** Birthdays are local days; what is no date stays as it came. */
function withLocalDay<T extends Partial<UserInfo>>(info: T): T {
  const day = info.birthday ? dayjs(info.birthday) : undefined
  return day?.isValid() ? { ...info, birthday: day.format('YYYY-MM-DD') } : info
}

/** The logged-in person's profile, kept in step with what the server accepted. */
export class UserStateStore {
  userInfo: UserInfo = {}
  /** The server has told the profile. Until then a field that is missing here says nothing. */
  isKnown = false

  /** Counts accepted changes; an answer from before one of them is out of date. */
  #changes = 0
  /** Saves run one after the other, each with the record as the one before left it. */
  readonly #next = requestsInOrder()

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  resetAccount() {
    this.userInfo = {}
    this.isKnown = false
  }

  async getUserInfo(): Promise<RequestResult<UserInfo>> {
    const changes = this.#changes
    const answer = await api.accountInfo()
    if (answer.success && answer.data) {
      if (changes !== this.#changes) return this.getUserInfo()
      const info = withLocalDay(answer.data)
      runInAction(() => {
        this.userInfo = info
        this.isKnown = true
      })
    }
    return answer
  }

  /** Saves changes together with the rest of the profile, which is asked for when it isn't known yet. */
  async changeUserInfo(changes: Partial<UserInfo>, onSuccess?: Callback, onFail?: Callback) {
    const save = this.#next(async () => {
      const profile = this.isKnown ? { success: true } : await this.getUserInfo()
      if (!profile.success) return profile
      const known = PROFILE.filter((field) => this.userInfo[field] !== undefined)
      const body = withLocalDay({
        ...Object.fromEntries(known.map((field) => [field, this.userInfo[field]])),
        ...changes,
      })
      return this.keep(await api.changeInfo(body), body)
    })
    const answer = await save
    report(answer, onSuccess, onFail)
    return answer
  }

  async updateUserInfo(
    body: { mobile: string; code: string },
    onSuccess?: Callback,
    onFail?: Callback,
    token?: string,
  ) {
    const answer = await api.updateUserInfo(body, token)
    report(this.keep(answer, { mobile: body.mobile }), onSuccess, onFail)
  }

  async wxBindUserMobile(body: api.BindMobileBody, onSuccess?: Callback, onFail?: Callback, token?: string) {
    const answer = await api.wxBindUserMobile(body, token)
    report(this.keep(answer, { mobile: body.mobile }), onSuccess, onFail)
  }

  async updateEmail(body: { mail: string; code: string }, onSuccess?: Callback, onFail?: Callback) {
    const answer = await api.updateEmailInfo(body)
    report(this.keep(answer, { email: body.mail }), onSuccess, onFail)
  }

  async updatePassword(body: { oldPassword?: string; newPassword: string }) {
    const answer = await api.modifyPwd(body)
    if (answer.success) Toast.success(translate('UPDATE_SUCCESS'))
    else showRefusal(answer, 'CHANGE_PASSWORD_ERROR', PASSWORD_REFUSED)
    return answer
  }

  /** Lays what the server accepted into the record. */
  private keep<T>(answer: RequestResult<T>, accepted: Partial<UserInfo>) {
    if (answer.success) {
      this.#changes += 1
      this.userInfo = { ...this.userInfo, ...accepted }
    }
    return answer
  }
}

const PASSWORD_REFUSED = { 504: 'PASSWORD_STYLE_ERROR', 1000033: 'OLD_PASS_ERROR' }

function report(answer: RequestResult, onSuccess?: Callback, onFail?: Callback) {
  if (answer.success) onSuccess?.(answer)
  else onFail?.(answer)
}
