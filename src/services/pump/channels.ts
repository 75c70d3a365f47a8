import { globals } from '@/config/globals'
import { translate } from '@/config/i18n/translate'
import { getAppIDInfo } from '@/config/templateAccess'
import { appLife } from '@/platform/appLife'
import { permissions } from '@/platform/permissions'
import { pumpIsland } from '@/platform/pumpIsland'
import type { PreparedSession } from '@/platform/pumpIsland/types'
import { ServiceManager } from '../serviceManager'
import { isOverlayBeingAllowed, isOverlayDeclined } from './overlayPrompt'
import { DEFAULT_NAME } from './session'
import type { PumpIslandSession } from './surface'

const NO_PUMP: PreparedSession = ['', '', '', false, false, false, 'BLE', '', '', '', '', '', 0, 1, 0]

const isAndroid = () => pumpIsland.system === 'android'

/** Runs a step that some phones can't do. Returns false if it fails, so that the caller can try another way. */
async function attempt(step: () => unknown) {
  try {
    await step()
    return true
  } catch {
    return false
  }
}

const shownOf = ({
  powerStatus,
  startStatus,
  workTimeSeconds,
  workMode,
  levelRaw,
  sxhStatus,
}: PumpIslandSession) => ({ powerStatus, startStatus, workTimeSeconds, workMode, levelRaw, sxhStatus })

const stateOf = (session: PumpIslandSession) => ({
  ...shownOf(session),
  sxhKey: session.sxhKey ?? '',
  sxhModeStatus: session.sxhModeStatus ?? 1,
  ...(session.sxhModeRaw && { sxhModeRaw: session.sxhModeRaw }),
})

/** Data for an iPhone's live activity, which counts the time by itself from `timerAnchor`. */
const activityOf = (session: PumpIslandSession) => ({
  deviceId: session.deviceId,
  deviceName: session.deviceName,
  ...shownOf(session),
  timerAnchor: Date.now() / 1000 - Math.max(0, session.workTimeSeconds),
})

const controlOf = (session: PumpIslandSession) => ({
  deviceId: session.deviceId,
  sdkDeviceId: session.sdkDeviceId,
  deviceName: session.deviceName,
  connectType: session.connectType,
  ...shownOf(session),
  sxhKey: session.sxhKey ?? '',
  sxhModeStatus: session.sxhModeStatus ?? 0,
  sxhModeRaw: session.sxhModeRaw ?? [],
})

/** A text that changes whenever the live activity has to be updated; the time isn't in it. */
const stateKey = ({ deviceId, powerStatus, startStatus, workMode, levelRaw, sxhStatus }: PumpIslandSession) =>
  [deviceId, Number(powerStatus), Number(startStatus), workMode, levelRaw, sxhStatus].join('|')

/**
 * Shows one pump outside the app: in a window over other apps (Android), as a live activity (iPhone), or else as a
 * notification.
 */
export class PumpChannels {
  isShown = false

  private isNotificationReady = false
  private shownStateKey = ''
  private preparations = 0
  /** Id of the pump that Android's native code knows: its window shows that name, and its buttons control that pump. */
  private prepared = ''

  /** Tells Android's native code which pump it may show and control by itself; null takes that back. */
  async syncNativeSession(session: PumpIslandSession | null) {
    const { module } = pumpIsland
    if (!isAndroid() || !module?.prepareSession) return
    this.preparations += 1
    this.prepared = ''
    const own = this.preparations
    const login = globals.session
    await attempt(async () => {
      if (!session) return module.prepareSession?.(...NO_PUMP)
      const address = await ServiceManager.getAepApiUrl()
      const { appId } = getAppIDInfo()
      // Another pump or a log-out has come in between.
      if (own !== this.preparations || login !== globals.session) return
      await module.prepareSession?.(
        session.sdkDeviceId || session.deviceId,
        session.deviceId,
        session.deviceName,
        session.powerStatus,
        session.startStatus,
        session.powerStatus,
        session.connectType,
        session.mac,
        session.productKey,
        address || '',
        appId || '',
        globals.token || '',
        session.workTimeSeconds,
        session.workMode,
        session.levelRaw,
      )
      this.prepared = session.deviceId
    })
  }

  /** Gives the iPhone's native code what it needs to control the pump by itself. */
  async syncPumpLiveActivityControlContext(session: PumpIslandSession | null) {
    if (isAndroid()) return
    await attempt(() => pumpIsland.module?.syncControlContext?.(session && controlOf(session)))
  }

  async showPumpIsland(session: PumpIslandSession) {
    await this.syncNativeSession(session)
    if (await isOverlayBeingAllowed()) return
    const isDone = isAndroid() ? await this.showOverlay() : await this.setActivity('startActivity', session)
    if (!isDone) await this.notify(session)
    this.isShown = true
  }

  async updateNativeIsland(session: PumpIslandSession) {
    const { module } = pumpIsland
    if (isAndroid()) {
      if (session.deviceId !== this.prepared) await this.syncNativeSession(session)
      const { powerStatus, startStatus, workTimeSeconds, workMode, levelRaw } = shownOf(session)
      await attempt(() =>
        module?.updateState
          ? module.updateState(stateOf(session))
          : module?.update?.(
              session.deviceName,
              powerStatus,
              startStatus,
              workTimeSeconds,
              workMode,
              levelRaw,
            ),
      )
      return
    }
    if (stateKey(session) === this.shownStateKey) return this.syncPumpLiveActivityControlContext(session)
    if (!(await this.setActivity('updateActivity', session))) await this.notify(session)
  }

  /** If Android's window can't be closed, `isShown` stays true. */
  async hidePumpIsland() {
    const { module } = pumpIsland
    await this.syncNativeSession(null)
    if (isAndroid()) {
      if (!(await attempt(() => module?.hide?.()))) return
    } else if (module?.endActivity) {
      await this.syncPumpLiveActivityControlContext(null)
      await attempt(() => module.endActivity?.())
    }
    this.shownStateKey = ''
    await this.dismissNotification()
    this.isShown = false
  }

  dismissNotification = () => attempt(() => pumpIsland.notification.dismiss())

  /** Opens Android's window. False if that is impossible, so that a notification is needed. */
  private async showOverlay() {
    const { module } = pumpIsland
    if (!module) return false
    try {
      if ((await module.hasOverlayPermission?.()) ?? true) {
        await module.showOverlayNow?.()
        return true
      }
      // Somebody who has declined isn't asked again each time they leave the app.
      if (await isOverlayDeclined()) return false
      await (module.openOverlaySettings ? module.openOverlaySettings() : appLife.openSettings())
    } catch {}
    return false
  }

  private async setActivity(operation: 'startActivity' | 'updateActivity', session: PumpIslandSession) {
    const { module } = pumpIsland
    if (!module?.startActivity) return false
    await this.syncPumpLiveActivityControlContext(session)
    const isSet = await attempt(() => {
      if (!module[operation]) throw new Error(`This build has no ${operation}.`)
      return module[operation](activityOf(session))
    })
    if (isSet) this.shownStateKey = stateKey(session)
    return isSet
  }

  private async notify({ deviceId, deviceName, powerStatus }: PumpIslandSession) {
    const { notification } = pumpIsland
    await attempt(async () => {
      if (!this.isNotificationReady) {
        await notification.prepare({ channel: translate('吸奶器控制'), button: translate('开关机') })
        await permissions.request('notifications')
        this.isNotificationReady = true
      }
      await notification.show({
        title: deviceName || DEFAULT_NAME,
        body: translate(powerStatus ? '运行中 · 点击开关机' : '已关机 · 点击开机'),
        data: { deviceId, powerStatus, action: 'pump_island' },
      })
    })
  }
}
