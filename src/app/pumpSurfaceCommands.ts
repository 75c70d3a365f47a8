import { globals, isLoggedIn } from '@/config/globals'
import { appLife } from '@/platform/appLife'
import { isSameDevice } from '@/services/device/identity'
import {
  adjustPumpLevelByDelta,
  buildPumpPauseCommand,
  buildPumpStepCommand,
} from '@/services/pump/levelCodec'
import { nextMode } from '@/services/pump/presses'
import type { PumpIslandSession, PumpPress, PumpPressHandlers, PumpSurface } from '@/services/pump/surface'
import { stores } from '@/stores/registry'

type Values = Record<string, unknown>

const MODES = [1, 2, 3]
/** One step of the raw level. */
const STEP = 100

/**
 * What the buttons of the pump's control surface do. The surface then shows what the pump reports, not what was
 * pressed. A pump that hasn't reported its state yet can only be stopped.
 */
export function pumpPressHandlers(surface: PumpSurface): PumpPressHandlers {
  /** Sends the command for a press, if there is one. The surface then shows the pump that has accepted it. */
  async function press(
    by: PumpPress,
    commandFor: (data: Values, state: PumpIslandSession) => Values | false | undefined,
  ) {
    const { session } = globals
    const state = surface.getPumpState(by)
    const device = state && stores.deviceList.data.find((entry) => isSameDevice(entry, state))
    const command = device && commandFor(stores.deviceData.getEntry(device)?.data ?? {}, state)
    if (!command || !isLoggedIn()) return
    const { deviceId, sdkDeviceId, mac, productKey } = state
    const shown = surface.getCurrentPumpIslandSession()?.deviceId
    try {
      const outcome = await stores.quenmarSdk.sendCmdToDevice({ device, data: command })
      // Meanwhile the surface may have gone, or have passed to another pump.
      if (session !== globals.session || shown !== surface.getCurrentPumpIslandSession()?.deviceId) return
      if (outcome?.success) surface.updatePumpIslandSession({ deviceId, sdkDeviceId, mac, productKey })
      // A pump out of reach can't be turned off: the power button closes its surface instead.
      else if (command.power_status === false && !stores.quenmarSdk.getCurrentConnectType(deviceId)) {
        surface.clearPumpIslandSession()
      }
    } catch (error) {
      console.warn('A press on the pump surface failed.', error)
    }
  }

  const switchCommand = (name: string, on: boolean) => (data: Values) =>
    (!on || data[name] !== undefined) && { [name]: on }

  return {
    onPowerToggle: (by) => press(by, switchCommand('power_status', by.powerStatus)),
    onStartToggle: (by) =>
      press(
        by,
        by.startStatus ? switchCommand('start_status', true) : (data) => buildPumpPauseCommand([data]),
      ),
    onModeChange: (by) =>
      press(by, ({ work_mode }, { sxhStatus }) => {
        // While a programme runs, the mode can't be changed.
        if (work_mode === undefined || sxhStatus > 0) return undefined
        return { work_mode: MODES.includes(by.workMode as number) ? by.workMode : 1 }
      }),
    onLevelChange: (by) =>
      press(by, (data, { workMode, levelRaw }) => {
        const change = by.levelRaw - levelRaw
        // The new level was calculated from an outdated level or mode.
        if (!change || Math.abs(change) >= 2 * STEP || (by.workMode ?? workMode) !== workMode)
          return undefined
        return buildPumpStepCommand([data], change > 0 ? 1 : -1)
      }),
  }
}

/** The link's query; an empty one when any part of it is malformed. */
function queryOf(link: string): Record<string, string | undefined> {
  const begin = link.indexOf('?') + 1
  const pairs = begin ? link.slice(begin).split('&') : []
  try {
    return Object.fromEntries(
      pairs.map((pair) => pair.split('=')).map(([name, value = '']) => [name, decodeURIComponent(value)]),
    )
  } catch {
    return {}
  }
}

/**
 * Carries out a link such as "tavemi://pump-island/power?deviceId=…&power=true", which the control surface opens. Any
 * web page could open one as well, so links only work while the surface is visible, and only for the pump that it
 * shows.
 */
export function handlePumpIslandDeepLink(link: string, handlers: PumpPressHandlers, surface: PumpSurface) {
  const shown = surface.isShown && surface.getCurrentPumpIslandSession()
  if (!link.includes('pump-island/') || !shown) return
  const { deviceId, power, start, delta } = queryOf(link)
  if (!deviceId || ![shown.deviceId, shown.sdkDeviceId].includes(deviceId)) return
  const by = { deviceId }
  const { workMode, levelRaw, sxhStatus } = shown
  if (link.includes('pump-island/power')) {
    void handlers.onPowerToggle({ ...by, powerStatus: power === 'true' })
  } else if (link.includes('pump-island/start')) {
    void handlers.onStartToggle({ ...by, startStatus: start === 'true' })
  } else if (link.includes('pump-island/level')) {
    const step = Math.sign(Number(delta))
    if (step) {
      void handlers.onLevelChange({
        ...by,
        workMode,
        levelRaw: adjustPumpLevelByDelta(levelRaw, step, workMode, sxhStatus),
      })
    }
  } else if (link.includes('pump-island/mode')) {
    void handlers.onModeChange({ ...by, workMode: nextMode(workMode) })
  }
}

/** Listens to the surface and to links; returns the function that ends it. */
export function initPumpIsland(surface: PumpSurface) {
  const handlers = pumpPressHandlers(surface)
  surface.initPumpIslandListeners(handlers)
  globals.clearPumpIslandSession = surface.clearPumpIslandSession
  const cleanups = [
    appLife.onStateChange(surface.onAppStateChangeForPumpIsland),
    appLife.onLink((link) => handlePumpIslandDeepLink(link, handlers, surface)),
  ]
  return () => {
    for (const stop of cleanups) stop()
    surface.destroyPumpIslandListeners()
  }
}
