import { flag } from '../request/reading'
import { isPumping, resolvePumpLevelFromDevice } from './levelCodec'
import type { PumpIslandSession, ShownPump } from './surface'

export const DEFAULT_NAME = '轻韵吸奶器R86'
const PAUSED = 2

/**
 * How a pump shows outside the app, by what it has told since it was connected. One that hasn't told whether it pumps
 * counts as pumping: the only thing that its buttons then offer is to stop it.
 */
export function sessionOf(pump: ShownPump, points: Record<string, unknown> = {}): PumpIslandSession {
  const { workMode, levelRaw, sxhStatus, sxhKey, sxhModeRaw, sxhModeStatus } =
    resolvePumpLevelFromDevice(points)
  const startStatus = points.start_status === undefined || isPumping(points)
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
