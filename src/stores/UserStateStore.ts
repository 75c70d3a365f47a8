/*
 * Holds the profile as observable state, loads it from the account API and merges into it what the
 * server has accepted. Profile, mobile and email changes run from an API call through
 * `applyAccepted` to `report`, which calls one of the two callbacks. A counter shared by loads and
 * changes tells a load whether its answer may still be stored. `changeUserInfo` builds on the
 * stored profile, so it loads that first if it isn't known.
 */
import { makeAutoObservable, runInAction } from 'mobx'
import { translate } from '@/config/i18n/translate'
import type { UserInfo } from '@/services/account/types'
import { inTurn } from '@/services/request/inSession'
import type { RequestResult } from '@/services/request/types'
import * as api from '@/services/rest/account'
import { type Refusals, showRefusal, Toast } from '@/services/toast'

type Callback = (result: RequestResult) => void

/** The profile of the logged-in user. */
export class UserStateStore {
  /** Empty until `getUserInfo` has been called; a page that shows the profile calls it itself. */
  userInfo: UserInfo = {}
  /** The profile has been loaded. Until then a missing field means nothing. */
  isKnown = false

  /** Counts accepted changes; an answer from before one of them is out of date. */
  #changes = 0

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  resetAccount() {
    this.userInfo = {}
    this.isKnown = false
  }

  async getUserInfo(): Promise<RequestResult<UserInfo>> {
    // Has to be read before the request goes out. If a change is accepted meanwhile, the counter
    // goes from 0 to 1, say, and the answer isn't stored; the caller gets it all the same.
    const changes = this.#changes
    const answer = await api.accountInfo()
    if (answer.success && answer.data && changes === this.#changes) {
      runInAction(() => {
        this.userInfo = answer.data!
        this.isKnown = true
      })
    }
    return answer
  }

  async changeUserInfo(changes: Partial<UserInfo>, onSuccess?: Callback, onFail?: Callback) {
    const answer = await inTurn('profile', async () => {
      const known = this.isKnown ? undefined : await this.getUserInfo()
      // `known` is undefined if the profile was loaded before, and the save goes ahead. A failed
      // load becomes the answer itself, so `onFail` gets it and no save is sent.
      return known?.success === false ? known : api.changeInfo(this.userInfo, changes)
    })
    report(this.applyAccepted(answer, answer.data ?? {}), onSuccess, onFail)
    return answer
  }

  async updateUserInfo(
    body: { mobile: string; code: string },
    onSuccess?: Callback,
    onFail?: Callback,
    token?: string,
  ) {
    const answer = await api.updateUserInfo(body, token)
    report(this.applyAccepted(answer, { mobile: body.mobile }), onSuccess, onFail)
  }

  async wxBindUserMobile(body: api.BindMobileBody, onSuccess?: Callback, onFail?: Callback, token?: string) {
    const answer = await api.wxBindUserMobile(body, token)
    report(this.applyAccepted(answer, { mobile: body.mobile }), onSuccess, onFail)
  }

  async updateEmail(body: { mail: string; code: string }, onSuccess?: Callback, onFail?: Callback) {
    const answer = await api.updateEmailInfo(body)
    report(this.applyAccepted(answer, { email: body.mail }), onSuccess, onFail)
  }

  async updatePassword(body: { oldPassword?: string; newPassword: string }) {
    const answer = await api.modifyPwd(body)
    if (answer.success) Toast.success(translate('UPDATE_SUCCESS'))
    else showRefusal(answer, 'CHANGE_PASSWORD_ERROR', PASSWORD_REFUSED)
    return answer
  }

  /** Takes over changes that the server has accepted. */
  private applyAccepted<T>(answer: RequestResult<T>, accepted: Partial<UserInfo>) {
    // `makeAutoObservable` turns this method into an action, so callers can use it after an
    // `await` without `runInAction`.
    if (answer.success) {
      // Rises even if `accepted` is empty, since a load that began earlier may still carry the old
      // values.
      this.#changes += 1
      this.userInfo = { ...this.userInfo, ...accepted }
    }
    return answer
  }
}

/**
 * May stand below the class because `updatePassword` reads it only when it is called.
 */
const PASSWORD_REFUSED: Refusals = { 504: 'PASSWORD_STYLE_ERROR', 1000033: 'OLD_PASS_ERROR' }

function report(answer: RequestResult, onSuccess?: Callback, onFail?: Callback) {
  if (answer.success) onSuccess?.(answer)
  else onFail?.(answer)
}
