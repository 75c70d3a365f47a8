import { Platform } from 'react-native'
import { translate } from '@/config/i18n/translate'
import { getAppName, getTheme } from '@/config/templateAccess'
import { wait } from '@/config/utils/wait'
import type { PermissionStatus } from '@/platform/permissions/types'
import { ports } from '../ports'
import { openAppSettings } from '../serviceManager'
import { StatisticsUtil } from '../statistics'
import {
  blePermissionKey,
  getPermissionStatus,
  isPermissionKey,
  type PermissionKey,
  permissionHasRequest,
  recordRequest,
  requestAuthorization,
} from './status'

export interface PermissionCheckResult {
  permission: boolean
  status: PermissionStatus
  /** True if the phone's own question has shown: only then does the caller report a refusal. */
  showToast?: boolean
}

export interface PermissionDialogRequest {
  title: string
  /** Pieces of one text, some with a colour of their own. */
  detail: { text: string; color?: string }[]
  msgs: string[]
  btnText: string
  tintColor: string
  permissionKey: PermissionKey
  /** The dialog doesn't show again for the key within so many milliseconds. */
  limit: number
  onClick(): void
  onClose(): void
}

/** Explains a permission before the phone asks for it. */
export interface PermissionDialog {
  show(request: PermissionDialogRequest): void
  hide(): void
}

interface RequestOptions {
  /** Panels may pass any string. */
  key: PermissionKey | (string & {})
  limit?: number
  needAlways?: boolean
  once?: boolean
}

const POLL_INTERVAL = 200
const DIALOG_PAUSE = 300
const DAY = 86_400_000

const EVENTS: Partial<Record<PermissionKey, string>> = {
  PUSH: 'NotificationPermissionPage',
  LOCATION: 'PositionPermissionPage',
}

function texts(key: PermissionKey) {
  const base = key === 'LOCATION_ALWAYS' ? 'LOCATION' : key
  const appName = getAppName(ports.languageKey()) || 'Quenmar'
  const always = key === 'LOCATION_ALWAYS' ? translate('LOCATION_PERMISSION_TIPS_ALWAYS_ALLOW') : ''
  const gap = '\u0000'
  const [before, after = ''] = translate(`${base}_PERMISSION_TIPS_DETAIL`, {
    appName,
    alwaysAllow: gap,
  }).split(gap)
  return {
    title: translate(`${base}_PERMISSION_TIPS_TITLE`),
    detail: [{ text: before }, { text: always, color: '#fff' }, { text: after }].filter(({ text }) => text),
    msgs: [translate(`${base}_PERMISSION_TIPS_FEATURE_5`, { AppName: appName })],
  }
}

/**
 * One request for a permission of the phone. All requests stand in one queue: only its head may show a dialog, and two
 * requests for one permission never run side by side.
 */
export class PermissionUtil {
  static checkList: PermissionUtil[] = []
  /** While true, no request shows its dialog. */
  static showOtherModal = false
  static alert: PermissionDialog | undefined = undefined
  static priorityAlert: PermissionDialog | undefined = undefined

  /** Asks the user for the permission if the app doesn't have it yet, and resolves to whether it has it then. */
  static async hasPermission({ key, limit = 0, needAlways = false, once = false }: RequestOptions) {
    if (!isPermissionKey(key)) return { permission: false, status: 'unavailable' } as PermissionCheckResult
    return new PermissionUtil(key, limit, needAlways, once).check()
  }

  static setAlert(dialog?: PermissionDialog | null) {
    PermissionUtil.refuseShownRequest(PermissionUtil.alert)
    PermissionUtil.alert = dialog ?? undefined
  }

  /** Registers the dialog of a layer that covers the root's dialog; it is used until it is removed. */
  static setPriorityAlert(dialog: PermissionDialog) {
    PermissionUtil.priorityAlert = dialog
  }

  static removePriorityAlert() {
    PermissionUtil.refuseShownRequest(PermissionUtil.priorityAlert)
    PermissionUtil.priorityAlert = undefined
  }

  /** When a dialog is removed, the request that it shows counts as refused. */
  private static refuseShownRequest(dialog?: PermissionDialog) {
    if (dialog) PermissionUtil.checkList.find((request) => request.dialog === dialog)?.closeDialog()
  }

  static breakAll() {
    PermissionUtil.priorityAlert?.hide()
    PermissionUtil.alert?.hide()
    for (const request of PermissionUtil.checkList.splice(0)) request.setBreakReq()
  }

  static getBlePermissionStatus = () => getPermissionStatus(blePermissionKey())
  /** Like `hasPermission`, it asks the user. `getBlePermissionStatus` only looks. */
  static hasBlePermission = () => PermissionUtil.hasPermission({ key: blePermissionKey() })
  static BlePermissionHasRequest = () => permissionHasRequest(blePermissionKey())

  readonly key: PermissionKey
  readonly limit: number
  readonly needAlways: boolean
  readonly once: boolean
  breakReq = false
  private dialog: PermissionDialog | undefined = undefined
  private closeDialog = () => {}

  constructor(key: PermissionKey, limit = 0, needAlways = false, once = false) {
    this.key = key
    this.limit = limit
    this.needAlways = needAlways
    this.once = once
  }

  setBreakReq() {
    this.breakReq = true
    this.closeDialog()
  }

  async check(): Promise<PermissionCheckResult> {
    // Several may have waited for the same request to end: only the first one goes on.
    while (this.hasSamePermReq()) await this.wait('sameReq')
    PermissionUtil.checkList.push(this)
    try {
      return await this.run()
    } catch (error) {
      console.warn(`The phone did not answer about the permission ${this.key}.`, error)
      return { permission: false, status: 'unavailable' }
    } finally {
      this.end()
    }
  }

  private async run(): Promise<PermissionCheckResult> {
    const { key } = this
    const status = await getPermissionStatus(key)
    if (status === 'granted' || status === 'limited') return { permission: true, status }

    while (!this.breakReq && this.hasOtherModal()) await this.wait('otherModal')
    if (this.breakReq) return { permission: false, status }
    const askedBefore = await permissionHasRequest(key)
    await recordRequest(key)

    // Android doesn't say whether it would still ask somebody who refused once.
    const phoneAsks = status !== 'blocked' && !(Platform.OS === 'android' && askedBefore)
    const agreed = await this.explain(translate(phoneAsks ? 'NEXT_STEP' : 'GO_TO_ENABLE'))
    if (agreed && phoneAsks) return { ...(await requestAuthorization(key)), showToast: true }
    if (agreed) {
      this.end()
      openAppSettings()
    }
    return { permission: false, showToast: false, status }
  }

  /** Shows the dialog; true when the user wants to go on, false without a registered dialog. */
  private async explain(btnText: string) {
    const { key, limit } = this
    const begin = Date.now()
    const agreed = await new Promise<boolean>((resolve) => {
      this.dialog = PermissionUtil.priorityAlert ?? PermissionUtil.alert
      if (!this.dialog) return resolve(false)
      this.closeDialog = () => resolve(false)
      this.dialog.show({
        ...texts(key),
        btnText,
        tintColor: getTheme().tintColor,
        permissionKey: key,
        limit,
        onClick: () => resolve(true),
        onClose: () => resolve(false),
      })
    })
    const id = EVENTS[key]
    if (id) {
      const time = StatisticsUtil.timeDiff(begin, Date.now())
      void StatisticsUtil.postCalculateEvent({ id, extra: { isOpen: agreed, time } })
    }
    return agreed
  }

  /** Leaves the queue and hides the dialog. */
  end() {
    const place = PermissionUtil.checkList.indexOf(this)
    if (place < 0) return
    PermissionUtil.checkList.splice(place, 1)
    this.dialog?.hide()
  }

  hasSamePermReq() {
    return PermissionUtil.checkList.some((request) => request !== this && request.key === this.key)
  }

  hasOtherModal() {
    return PermissionUtil.showOtherModal || PermissionUtil.checkList[0] !== this
  }

  /** Waits until no other request is in the way. Check again afterwards: another one may have been faster. */
  async wait(kind: 'sameReq' | 'otherModal' = 'sameReq') {
    do {
      await wait(POLL_INTERVAL)
      if (this.breakReq) return
    } while (kind === 'sameReq' ? this.hasSamePermReq() : this.hasOtherModal())
    await wait(DIALOG_PAUSE)
  }
}

/** Asks after a log-in whether the app may send notifications, at most once a day. */
export const checkPushPermission = () => void PermissionUtil.hasPermission({ key: 'PUSH', limit: DAY })

/** Checks nothing: it records that people have been asked for notifications. */
export const haveCheckPushPermission = () => recordRequest('PUSH')
