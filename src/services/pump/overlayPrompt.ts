import { appLife } from '@/platform/appLife'
import { keyValue } from '@/platform/keyValue'
import { pumpIsland } from '@/platform/pumpIsland'

const PUMP_ISLAND_OVERLAY_PROMPT_DISMISSED_KEY = 'PUMP_ISLAND_OVERLAY_PROMPT_DISMISSED'
// Panels write these keys.
const NEW_USER_GUIDE_COMPLETED_KEY = 'NEW_USER_GUIDE_COMPLETED'
const INFO_RETURNED = 'INFO_COLLECTION_RETURNED'
const GUIDE_SHOWN = 'NEW_USER_GUIDE_SHOWN'

const isAndroid = () => pumpIsland.system === 'android'

/** Whether this phone can show the running pump in a window over other apps, for which panels ask the permission. */
export const isPumpIslandOverlayPromptSupported = isAndroid

export async function hasPumpIslandOverlayPermission() {
  if (!isAndroid()) return true
  try {
    return Boolean(await pumpIsland.module?.hasOverlayPermission?.())
  } catch {
    return false
  }
}

/** Whether panels should ask for the permission, with the first reason that decides it. */
function decide(flags: Record<string, string | null>, hasPermission: boolean) {
  const isSet = (key: string) => flags[key] === 'true'
  if (!isAndroid()) return { blockReason: '非 Android 平台' }
  if (!pumpIsland.module) return { blockReason: 'PumpIsland 原生模块未加载（需重新编译安装 APK）' }
  if (isSet(PUMP_ISLAND_OVERLAY_PROMPT_DISMISSED_KEY))
    return { blockReason: '已点击「下次再说」，本地有 dismissed 缓存' }
  if (hasPermission) return { blockReason: '系统已授予悬浮窗权限' }
  if (isSet(NEW_USER_GUIDE_COMPLETED_KEY)) return { shouldShow: true, blockReason: '老用户/已完成新手引导' }
  if (isSet(INFO_RETURNED)) return { shouldShow: true, blockReason: '老用户（有 INFO_COLLECTION_RETURNED）' }
  return {
    stillInOnboarding: true,
    blockReason: '仍在 onboarding（NEW_USER_GUIDE_COMPLETED 与 INFO_COLLECTION_RETURNED 均未完成）',
  }
}

/** The stored flags; none if they can't be read. */
const readFlags = () =>
  keyValue
    .multiGet([
      PUMP_ISLAND_OVERLAY_PROMPT_DISMISSED_KEY,
      NEW_USER_GUIDE_COMPLETED_KEY,
      INFO_RETURNED,
      GUIDE_SHOWN,
    ])
    .catch((): Record<string, string | null> => ({}))

export async function getPumpIslandOverlayPromptDiagnostics() {
  const [flags, hasOverlayPermission] = await Promise.all([readFlags(), hasPumpIslandOverlayPermission()])
  return {
    platform: pumpIsland.system,
    hasPumpIslandModule: Boolean(pumpIsland.module),
    hasOverlayPermissionMethod: Boolean(pumpIsland.module?.hasOverlayPermission),
    dismissed: flags[PUMP_ISLAND_OVERLAY_PROMPT_DISMISSED_KEY] ?? null,
    guideCompleted: flags[NEW_USER_GUIDE_COMPLETED_KEY] ?? null,
    infoCollectionReturned: flags[INFO_RETURNED] ?? null,
    newUserGuideShown: flags[GUIDE_SHOWN] ?? null,
    hasOverlayPermission,
    stillInOnboarding: false,
    shouldShow: false,
    ...decide(flags, hasOverlayPermission),
  }
}

export const shouldShowPumpIslandOverlayPrompt = async () =>
  (await getPumpIslandOverlayPromptDiagnostics()).shouldShow

export const isOverlayDeclined = async () =>
  (await readFlags())[PUMP_ISLAND_OVERLAY_PROMPT_DISMISSED_KEY] === 'true'

export const markPumpIslandOverlayPromptDismissed = () =>
  keyValue.setItem(PUMP_ISLAND_OVERLAY_PROMPT_DISMISSED_KEY, 'true').catch(() => {})

/** True while the phone's settings are in front because the app has opened them. */
let isAtSettings = false

/**
 * True while the user is in the phone's settings and hasn't given the permission yet: meanwhile the pump shows nowhere
 * outside the app.
 */
export const isOverlayBeingAllowed = async () => isAtSettings && !(await hasPumpIslandOverlayPermission())

export function openPumpIslandOverlaySettings() {
  const { module } = pumpIsland
  if (!isAndroid() || !module?.openOverlaySettings) return
  isAtSettings = true
  const stop = appLife.onStateChange((state) => {
    if (state !== 'active') return
    isAtSettings = false
    stop()
  })
  new Promise((resolve) => resolve(module.openOverlaySettings?.())).catch(() => {})
}
