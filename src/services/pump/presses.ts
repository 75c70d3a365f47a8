import { pumpIsland } from '@/platform/pumpIsland'
import { flag } from '../request/readers'
import { adjustPumpLevelByDelta } from './levelCodec'
import type { PumpPressHandlers, PumpSurface } from './surface'

type Payload = Record<string, any>

/** The mode after the next press on the mode button: 1, 2, 3, and 1 again. */
export const nextMode = (mode = 1) => (mode >= 3 ? 1 : mode + 1)

/** Calls the handlers for presses on buttons outside the app. Returns the functions that end this. */
export function listenToPresses(surface: PumpSurface, handlers: PumpPressHandlers) {
  const { system, on, notification } = pumpIsland
  const session = () => surface.getCurrentPumpIslandSession()
  const press = (event: string, handle: (payload: any) => unknown) => on(`PumpIsland${event}`, handle)

  const stopNotification = notification.onPress((data) => {
    const deviceId = data.deviceId ?? session()?.deviceId ?? ''
    const wasOn = data.powerStatus ?? surface.getPumpState({ deviceId })?.powerStatus
    void handlers.onPowerToggle({ deviceId, powerStatus: !wasOn })
  })

  // Android's native code knows the pump's state and sends the wanted one.
  if (system === 'android') {
    return [
      stopNotification,
      press('PowerPress', handlers.onPowerToggle),
      press('StartPress', handlers.onStartToggle),
      press('LevelPress', handlers.onLevelChange),
      press('ModePress', handlers.onModeChange),
    ]
  }

  return [
    stopNotification,
    press('PowerPress', handlers.onPowerToggle),
    press('StartPress', (payload) => {
      const { startStatus = !surface.getPumpState(payload)?.startStatus } = payload
      const wanted = flag(payload.start_status) ?? Boolean(startStatus)
      return handlers.onStartToggle({ ...payload, startStatus: wanted })
    }),
    press('LevelPress', (payload) => {
      const { levelRaw = 0, workMode, sxhStatus } = surface.getPumpState(payload) ?? {}
      const level = adjustPumpLevelByDelta(levelRaw, payload.delta ?? 0, workMode, sxhStatus)
      return handlers.onLevelChange({ ...payload, workMode, levelRaw: level })
    }),
    press('ModePress', (payload) =>
      handlers.onModeChange({ ...payload, workMode: nextMode(surface.getPumpState(payload)?.workMode) }),
    ),
    // The iPhone's native code has sent a command to the pump by itself.
    on('PumpIslandSessionSync', (payload: Payload) => surface.updatePumpIslandSession({ ...payload })),
  ]
}
