import { flag } from '../request/reading'
import {
  buildSxhKey,
  type PumpLevelState,
  parseSxhModeStatusFromKey,
  resolvePumpLevelFromDevice,
} from './levelCodec'
import type { PumpIds, PumpIslandSession } from './surface'

type DataPoints = Record<string, unknown>
type Former = Partial<PumpIslandSession>

export const DEFAULT_NAME = '轻韵吸奶器R86'
const LOWEST = 100
const PAUSED = 2

const joined = (mac?: string, productKey?: string) =>
  mac && productKey ? mac.toUpperCase() + productKey : ''

/** A patch that names no pump is for the one that is shown. */
export function isSamePump(session: PumpIslandSession, { deviceId, sdkDeviceId, mac, productKey }: PumpIds) {
  const named = mac || productKey ? joined(mac || session.mac, productKey || session.productKey) : ''
  const id = named || deviceId || sdkDeviceId
  return !id || id === session.deviceId || id === session.sdkDeviceId
}

/** A pump whose level can't be read keeps the one it had, unless it rests within a programme. */
function withValidLevel(level: Omit<PumpLevelState, 'isSxhRestMode'>, { levelRaw = 0 }: Former) {
  const isResting = level.sxhStatus > 0 && Boolean(level.sxhModeRaw?.length)
  return level.levelRaw >= LOWEST || isResting || levelRaw < LOWEST ? level : { ...level, levelRaw }
}

/** What belongs to a programme is there only while one runs. */
function levelFields(level: Omit<PumpLevelState, 'isSxhRestMode'>, former: Former) {
  const { workMode, levelRaw, sxhStatus, sxhModeRaw, sxhModeStatus } = withValidLevel(level, former)
  const isOn = sxhStatus > 0
  return {
    workMode,
    levelRaw,
    sxhStatus,
    sxhKey: isOn ? buildSxhKey(sxhStatus, sxhModeStatus) || undefined : undefined,
    sxhModeRaw: isOn ? sxhModeRaw : undefined,
    sxhModeStatus: isOn ? sxhModeStatus : undefined,
  }
}

/** The session after a patch: what the patch lacks stays as it was. */
export function patched(patch: Former, former: Former = {}): PumpIslandSession {
  const of = <K extends keyof PumpIslandSession>(name: K) => patch[name] ?? former[name]
  const mac = of('mac') ?? ''
  const productKey = of('productKey') ?? ''
  const deviceId = joined(mac, productKey) || patch.deviceId || former.deviceId || ''
  const sxhModeStatus =
    patch.sxhModeStatus || former.sxhModeStatus || parseSxhModeStatusFromKey(patch.sxhKey || former.sxhKey)
  return {
    deviceId,
    sdkDeviceId: patch.sdkDeviceId || deviceId || former.sdkDeviceId || '',
    deviceName: patch.deviceName || former.deviceName || DEFAULT_NAME,
    mac,
    productKey,
    powerStatus: of('powerStatus') ?? false,
    startStatus: of('startStatus') ?? false,
    connectType: of('connectType') ?? 'BLE',
    isWorking: of('isWorking') ?? false,
    workTimeSeconds: of('workTimeSeconds') ?? 0,
    ...levelFields(
      {
        workMode: of('workMode') ?? 1,
        levelRaw: of('levelRaw') ?? 0,
        sxhStatus: of('sxhStatus') ?? 0,
        sxhKey: '',
        sxhModeRaw: of('sxhModeRaw'),
        sxhModeStatus,
      },
      former,
    ),
  }
}

/** A report with all that reading its level needs: what it lacks is as it was. */
function completed(report: DataPoints, session: PumpIslandSession): DataPoints {
  const { workMode, levelRaw = 0, sxhStatus = 0, sxhModeRaw, sxhModeStatus, sxhKey } = session
  const programme =
    report.sxh_mode_status === undefined
      ? (sxhModeStatus ?? parseSxhModeStatusFromKey(sxhKey))
      : Number(report.sxh_mode_status) || 1
  const mode = workMode || 1
  const level =
    sxhStatus > 0 && sxhModeRaw?.length
      ? { [buildSxhKey(sxhStatus, programme)]: sxhModeRaw }
      : { [`level_${mode}`]: levelRaw }
  return { work_mode: mode, sxh_status: sxhStatus, sxh_mode_status: programme, ...level, ...report }
}

/** The session after what is known of the pump has changed. */
export function reported(session: PumpIslandSession, points: DataPoints): PumpIslandSession {
  const started = flag(points.start_status)
  const startStatus = started ?? session.startStatus
  const told = points.work_sum_time ?? points.work_total_time
  // A stopped pump that tells a time, and not that it has stopped, keeps the one shown.
  const counts = started !== undefined || session.startStatus
  const workTimeSeconds = counts ? Number(told) || 0 : session.workTimeSeconds
  return {
    ...session,
    powerStatus: points.power_status === undefined ? session.powerStatus : Boolean(points.power_status),
    startStatus,
    workTimeSeconds,
    isWorking: startStatus && workTimeSeconds > 0 && Number(points.work_status ?? 0) !== PAUSED,
    ...levelFields(resolvePumpLevelFromDevice(completed(points, session), session), session),
  }
}
