import { flag } from '../request/readers'
import { isPumping, resolvePumpLevelFromDevice } from './levelCodec'
import type { PumpIslandSession, ShownPump } from './surface'

export const DEFAULT_NAME = '轻韵吸奶器R86'
const PAUSED = 2

/**
 * The state of a pump for the controls outside the app, from what it has reported since it was connected. A pump that
 * hasn't reported whether it pumps counts as pumping, so that its buttons can only stop it.
 */
export function sessionOf(pump: ShownPump, points: Record<string, unknown> = {}): PumpIslandSession {
  const { workMode, levelRaw, sxhStatus, sxhKey, sxhModeRaw, sxhModeStatus } =
    resolvePumpLevelFromDevice(points)
  const startStatus = flag(points.start_status) === undefined || isPumping(points)
  const workTimeSeconds = Number(points.work_sum_time ?? points.work_total_time) || 0
  return {
    ...pump,
    powerStatus: flag(points.power_status) ?? true,
    startStatus,
    workTimeSeconds,
    isWorking: startStatus && workTimeSeconds > 0 && Number(points.work_status) !== PAUSED,
    workMode,
    levelRaw,
    sxhStatus,
    ...(sxhStatus > 0 && { sxhKey, sxhModeRaw, sxhModeStatus }),
  }
}
