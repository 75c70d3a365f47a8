import { Platform } from 'react-native'
import { globals } from '@/config/globals'
import { getTemplateConfig } from '@/config/templateConfig'
import { push } from '@/platform/push'
import { debugLog } from '../debugLog'
import { aepRequest } from '../request/aepRequest'

const TAG_SEQUENCE = 17
const MOST_RETRIES = 10
const RETRY_DELAY = 1000

interface Registration {
  registerId: string
}

export const addPushRegisterId = (body: Registration) =>
  aepRequest('app/jpush_binding/add', { method: 'POST', body, ifLost: 'again' })

/** Sent in the name of the session that ends, even if the next one begins before the request is built. */
export const deletePushRegisterId = (body: Registration, token = globals.token ?? '') =>
  aepRequest(
    'app/jpush_binding/del',
    { method: 'POST', body, headers: { Authorization: token }, ifLost: 'remove' },
    false,
  )

/** Makes this phone known to the push service, and to the backend as the phone of the logged-in user. */
class Manager {
  registrationID: string | undefined = undefined
  autoGetRegistrationIDCount = 0
  setAliasSuccess = false
  addLoading = false
  /** Counts the sessions, so that a late answer counts only for its own. */
  private session = 0

  init() {
    push.start(getTemplateConfig().JPush?.key ?? '')
    if (Platform.OS === 'ios') push.setBadge({ badge: 0, appBadge: 0 })
    push.onTagAlias((result) => debugLog.log('JPushModule', result))
    push.deleteTags(TAG_SEQUENCE)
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

  /** The service may need a while after its start. */
  autoRegistrationID() {
    if (this.registrationID || this.autoGetRegistrationIDCount > MOST_RETRIES) return
    void this.getRegistrationID(({ registerID }) => {
      if (registerID) return
      this.autoGetRegistrationIDCount += 1
      setTimeout(() => this.autoRegistrationID(), RETRY_DELAY)
    })
  }

  /** Binds the phone to the user, once a session. */
  async setAlias() {
    if (this.addLoading || !this.registrationID || !globals.token || this.setAliasSuccess) return
    const { session } = this
    this.addLoading = true
    const { success } = await addPushRegisterId({ registerId: this.registrationID })
    if (session !== this.session) return
    this.addLoading = false
    this.setAliasSuccess = success
  }

  deleteAlias() {
    if (globals.token && this.registrationID) {
      void deletePushRegisterId({ registerId: this.registrationID })
    }
    push.deleteTags(TAG_SEQUENCE)
    this.ressetData()
  }

  ressetData() {
    this.session += 1
    this.setAliasSuccess = false
    this.addLoading = false
  }
}

export const PushManager = new Manager()
