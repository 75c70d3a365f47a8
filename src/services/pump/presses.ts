import { pumpIsland } from '@/platform/pumpIsland'
import { flag } from '../request/reading'
import { adjustPumpLevelByDelta } from './levelCodec'
import type { PumpPressHandlers, PumpSurface } from './surface'

type Payload = Record<string, any>

/** The modes that a press on the surface goes through. */
export const nextMode = (mode = 1) => (mode >= 3 ? 1 : mode + 1)

/** Hears every press outside the app; returns the functions that end it. */
export function listenToPresses(surface: PumpSurface, handlers: PumpPressHandlers) {
  const { system, on, notification } = pumpIsland
  const session = () => surface.getCurrentPumpIslandSession()
  const press = (event: string, handle: (payload: any) => unknown) =>
    on(`PumpIsland${event}`, (payload: Payload) => handle({ fromOverlay: true, ...payload }))

  const stopNotification = notification.onPress((data) => {
    const deviceId = data.deviceId ?? session()?.deviceId ?? ''
    const wasOn = data.powerStatus ?? surface.getPumpState({ deviceId })?.powerStatus
    void handlers.onPowerToggle({ deviceId, powerStatus: !wasOn })
  })

  // Android's own side knows the pump's state and sends what is to be.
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
      const state = surface.getPumpState(payload)
      const { delta = 0, levelRaw = state?.levelRaw ?? 0, workMode = state?.workMode ?? 1 } = payload
      const { sxhStatus = state?.sxhStatus } = payload
      const level = adjustPumpLevelByDelta(levelRaw, delta, workMode, sxhStatus)
      return handlers.onLevelChange({ ...payload, workMode, levelRaw: level })
    }),
    press('ModePress', (payload) => {
      const workMode = nextMode(payload.workMode ?? surface.getPumpState(payload)?.workMode)
      return handlers.onModeChange({ ...payload, workMode })
    }),
    on('PumpIslandSessionSync', (payload: Payload) => {
      const deviceId = payload.deviceId ?? session()?.deviceId
      if (deviceId) surface.updatePumpIslandSession({ ...payload, deviceId })
    }),
  ]
}
