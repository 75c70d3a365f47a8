import { Platform } from 'react-native'
import { globals, isLoggedIn } from '@/config/globals'
import { getTemplateConfig } from '@/config/templateConfig'
import { appLife } from '@/platform/appLife'
import { push } from '@/platform/push'
import { debugLog } from '../debugLog'
import { aepRequest } from '../request/aepRequest'
import { isRefusal } from '../request/result'
import { SecureStore } from '../secureStore'

/** Key in the secure store. */
export const OLD_PUSH_BINDING = 'oldPushBinding'
const TAG_SEQUENCE = 17
const MOST_RETRIES = 10
const RETRY_DELAY = 1000

interface Registration {
  registerId: string
}

export const addPushRegisterId = (body: Registration) =>
  aepRequest('app/jpush_binding/add', { method: 'POST', body })

/** Sent with the token of a session that has ended. */
export const deletePushRegisterId = (body: Registration, token = globals.token ?? '') =>
  aepRequest('app/jpush_binding/del', { method: 'POST', body, headers: { Authorization: token } }, false)

/** The binding of an ended session, kept until the server has deleted it. */
interface OldBinding extends Registration {
  token: string
}

async function readOldBinding(): Promise<OldBinding | undefined> {
  try {
    return JSON.parse((await SecureStore.getItem(OLD_PUSH_BINDING)) ?? 'null') ?? undefined
  } catch {
    return undefined
  }
}

/** Registers this phone with the push service, and binds it to the logged-in user on the server. */
class Manager {
  registrationID: string | undefined = undefined
  autoGetRegistrationIDCount = 0
  setAliasSuccess = false
  addLoading = false
  /** Number of the present session: an answer only counts for the session that asked. */
  private session = 0

  init() {
    push.start(getTemplateConfig().JPush?.key ?? '')
    if (Platform.OS === 'ios') push.setBadge({ badge: 0, appBadge: 0 })
    push.onTagAlias((result) => debugLog.log('JPushModule', result))
    push.deleteTags(TAG_SEQUENCE)
    appLife.onStateChange((state) => state === 'active' && void this.setAlias())
    this.autoRegistrationID()
  }

  async getRegistrationID(callback?: (result: { registerID: string }) => void) {
    let registerID = this.registrationID ?? ''
    if (registerID) debugLog.log('已有RegistrationID', registerID)
    else {
      registerID = await push.getRegistrationID().catch(() => '')
      debugLog.log('getRegistrationID', registerID)
    }
    if (registerID) {
      this.registrationID = registerID
      void this.setAlias()
    }
    callback?.({ registerID })
  }

  /** Asks for the phone's id until the push service has one: it may need a while after its start. */
  autoRegistrationID() {
    if (this.registrationID || this.autoGetRegistrationIDCount > MOST_RETRIES) return
    void this.getRegistrationID(({ registerID }) => {
      if (registerID) return
      this.autoGetRegistrationIDCount += 1
      setTimeout(() => this.autoRegistrationID(), RETRY_DELAY)
    })
  }

  /**
   * Binds the phone to the logged-in user, after the binding of the one before is deleted. What fails is tried again at
   * the next start, return to the app or log-in.
   */
  async setAlias() {
    if (this.addLoading || this.setAliasSuccess) return
    const { session } = this
    this.addLoading = true
    // A late deletion could take the new binding with it.
    if ((await this.unbind()) && session === this.session) await this.bind()
    if (session === this.session) this.addLoading = false
  }

  private async unbind() {
    const old = await readOldBinding()
    if (!old) return true
    const answer = await deletePushRegisterId({ registerId: old.registerId }, old.token)
    if (!answer.success && !isRefusal(answer)) return false
    await SecureStore.removeItem(OLD_PUSH_BINDING).catch(console.warn)
    return true
  }

  private async bind() {
    const { registrationID: registerId, session } = this
    if (!isLoggedIn() || !registerId) return
    const { success } = await addPushRegisterId({ registerId })
    if (!success || session !== this.session) return
    this.setAliasSuccess = true
    // Not earlier: the phone may still be bound to the account before.
    push.receive(true)
  }

  /** Stops notices on the phone at once, and has the server delete the binding. */
  async deleteAlias() {
    const { token } = globals
    push.receive(false)
    push.deleteTags(TAG_SEQUENCE)
    this.ressetData()
    const registerId = this.registrationID || (await push.getRegistrationID().catch(() => ''))
    if (!token || !registerId) return
    // If an older binding still has to be deleted, this session hasn't been bound.
    const old = (await readOldBinding()) ?? { registerId, token }
    await SecureStore.setItem(OLD_PUSH_BINDING, JSON.stringify(old)).catch(console.warn)
    await this.setAlias()
  }

  ressetData() {
    this.session += 1
    this.setAliasSuccess = false
    this.addLoading = false
  }
}

export const PushManager = new Manager()
