import { flag } from '../request/readers'

/**
 * The pump's suction levels and its comfort-cycle programmes. Raw levels go in hundreds: 100 is level 1, and the
 * top one, level 12, is 1299. Below 100 there is no level: the pump is off, or rests within a programme.
 */
const STEP = 100
const TOP = 1299
const TOP_IN_MODE_4 = 900

/** Which comfort-cycle programme runs, as the pump reports it in "sxh_status"; 0 stands for none. */
export const RunSxhStatus = { APP: 1, LOCAL: 2, RHYTHM: 3, PP: 4, TwoEight: 5 } as const

const PREFIXES: Record<number, string> = {
  [RunSxhStatus.LOCAL]: 'local_',
  [RunSxhStatus.PP]: 'PP_',
  [RunSxhStatus.TwoEight]: 'two_',
}
const SXH_KEY = /^(local_|PP_|two_)?sxh_mode\d+$/

/** A programme's eight bytes as fields. */
export interface SxhData {
  work_mode: number
  level: number
  rate: number
  time: number
  elapsedTime: number
}

/** The level of a pump and where it comes from: its work mode, or a running programme. */
export interface PumpLevelState {
  workMode: number
  levelRaw: number
  sxhStatus: number
  /** The data point that holds the running programme. */
  sxhKey: string
  sxhModeRaw?: number[]
  /** The number of the running programme. */
  sxhModeStatus: number
  /** True while the programme pauses the suction. */
  isSxhRestMode: boolean
}

type DataPoints = Record<string, unknown>

/** Data points for all motors, the left and the right one. "fight" is how the pumps spell "right". */
export const MOTORS = ['start_status', 'left_start_status', 'fight_start_status']

export const isPumping = (dataPoints: DataPoints) => MOTORS.some((name) => flag(dataPoints[name]))

export function buildPumpPauseCommand(pumps: DataPoints[]) {
  const known = MOTORS.filter((name) => pumps.some((pump) => name in pump))
  return Object.fromEntries(['start_status', ...known].map((name) => [name, false]))
}

const number = (value: unknown) => Number(value) || 0
/** Pumps report an unknown level as a number out of range, such as 65535: it counts as 0. */
const inRange = (level: number) => (level > TOP ? 0 : level)

export const getPumpLevelMax = (workMode?: number, sxhStatus = 0) =>
  sxhStatus > 0 || workMode !== 4 ? TOP : TOP_IN_MODE_4

/** One step up or down for 1 or -1; any other delta is an amount of raw level. */
export function adjustPumpLevelByDelta(level: number, delta: number, workMode = 1, sxhStatus = 0) {
  const step = Math.abs(delta) === 1 ? delta * STEP : delta
  const from = inRange(level)
  if (from < STEP && step > 0) return STEP
  const stepped = Math.floor((from + step) / STEP) * STEP
  return Math.min(Math.max(stepped, 0), getPumpLevelMax(workMode, sxhStatus))
}

export const formatPumpLevelDisplay = (raw: number) =>
  raw >= STEP && raw <= TOP ? `${Math.floor(raw / STEP)} lv` : '- lv'

const twoDigits = (value: number) => String(value).padStart(2, '0')

/** "mm:ss", also from an hour on: "62:05". */
export const formatPumpWorkTime = (seconds = 0) =>
  `${twoDigits(Math.floor(seconds / 60))}:${twoDigits(Math.floor(seconds % 60))}`

export const buildPumpIslandStatusText = (powered: boolean, seconds = 0) =>
  powered ? `运行中 ${formatPumpWorkTime(seconds)} · 点击右侧开关机` : '已关机 · 点击右侧开机'

export const getSxhKeyPrefix = (status: number) => PREFIXES[status] ?? ''

export const buildSxhKey = (status?: number, programme?: number) =>
  status && programme ? `${getSxhKeyPrefix(status)}sxh_mode${programme}` : ''

export const parseSxhModeStatusFromKey = (key?: string | null) =>
  number(key?.match(/sxh_mode(\d+)$/)?.[1]) || 1

/** Reads a programme's bytes, which pumps report as an array or as an object with the indices as keys. */
export function normalizeSxhBytes(value: unknown): number[] | undefined {
  if (Array.isArray(value)) return value.map(number)
  if (typeof value !== 'object' || value === null) return undefined
  const values = Object.values(value)
  return values.length >= 6 ? values.map(number) : undefined
}

export function rawToSxhData(bytes: readonly number[] = []): SxhData {
  const byte = (at: number) => bytes[at] ?? 0
  const word = (at: number) => byte(at) * 256 + byte(at + 1)
  return { work_mode: byte(0), level: word(1), rate: byte(3), time: word(4), elapsedTime: word(6) }
}

export function sxhDataToRaw({
  work_mode = 0,
  level = 0,
  rate = 0,
  time = 0,
  elapsedTime = 0,
}: Partial<SxhData>) {
  const word = (value: number) => [(value >> 8) & 255, value & 255]
  return [work_mode, ...word(level), rate, ...word(time), ...word(elapsedTime)]
}

/**
 * Names of the data points that hold a pump's level: that of its running programme, or else those of its work mode,
 * where some pumps have one for each side.
 */
function levelPoints(dataPoints: DataPoints) {
  const status = number(dataPoints.sxh_status)
  const workMode = number(dataPoints.work_mode) || 1
  const names = status
    ? [buildSxhKey(status, number(dataPoints.sxh_mode_status) || 1)]
    : ['', 'left_', 'right_'].map((side) => `${side}level_${workMode}`)
  return names.filter((name) => name in dataPoints)
}

function levelIn(value: unknown) {
  const bytes = normalizeSxhBytes(value)
  return inRange(bytes ? rawToSxhData(bytes).level : number(value))
}

/** The lowest readable level; 0 if there is none. */
const lowestLevel = (levels: number[]) => {
  const readable = levels.filter((level) => level >= STEP)
  return readable.length ? Math.min(...readable) : 0
}

/** The raw levels of a pump, one for each side that has its own; 0 is one that can't be read. */
export const getPumpLevels = (dataPoints: DataPoints) =>
  levelPoints(dataPoints).map((name) => levelIn(dataPoints[name]))

/** The level in a pump's report. What the report leaves out is taken from `session`, the pump's former state. */
export function resolvePumpLevelFromDevice(
  dataPoints: DataPoints,
  session?: Partial<PumpLevelState> | null,
): PumpLevelState {
  const sxhStatus = number(dataPoints.sxh_status ?? session?.sxhStatus)
  if (sxhStatus <= 0) {
    const workMode = number(dataPoints.work_mode ?? session?.workMode) || 1
    const levels = getPumpLevels({ ...dataPoints, work_mode: workMode, sxh_status: 0 })
    return {
      workMode,
      levelRaw: levels.length ? lowestLevel(levels) : inRange(number(session?.levelRaw)),
      sxhStatus: 0,
      sxhKey: '',
      sxhModeStatus: 0,
      isSxhRestMode: false,
    }
  }

  const sxhModeStatus =
    number(
      dataPoints.sxh_mode_status ?? session?.sxhModeStatus ?? parseSxhModeStatusFromKey(session?.sxhKey),
    ) || 1
  const sxhKey = buildSxhKey(sxhStatus, sxhModeStatus)
  const sxhModeRaw = normalizeSxhBytes(dataPoints[sxhKey]) ?? session?.sxhModeRaw
  const programme = sxhModeRaw && rawToSxhData(sxhModeRaw)
  const level = programme?.level ?? session?.levelRaw ?? 0
  const workMode = programme
    ? programme.work_mode || (dataPoints.work_mode ?? session?.workMode)
    : (session?.workMode ?? dataPoints.work_mode)
  return {
    workMode: number(workMode ?? 1),
    levelRaw: inRange(level),
    sxhStatus,
    sxhKey,
    sxhModeRaw,
    sxhModeStatus,
    isSxhRestMode: level < STEP,
  }
}

/** The data point of the running programme; else the first one that holds a programme at all. */
export function resolveSxhKeyFromDevice(dataPoints: DataPoints) {
  const status = number(dataPoints.sxh_status)
  if (status > 0) return buildSxhKey(status, number(dataPoints.sxh_mode_status) || 1)
  const found = Object.entries(dataPoints).find(
    ([name, value]) => SXH_KEY.test(name) && normalizeSxhBytes(value),
  )
  return found?.[0] ?? ''
}

/** The command that sets a level: of the work mode, or of the programme that runs. */
export function buildPumpLevelCommand(
  state: Partial<PumpLevelState>,
  level: number,
): Record<string, number | number[]> {
  const { workMode, levelRaw, sxhStatus = 0, sxhKey, sxhModeRaw, sxhModeStatus } = state
  const key =
    sxhStatus > 0
      ? buildSxhKey(sxhStatus, sxhModeStatus ?? parseSxhModeStatusFromKey(sxhKey))
      : (sxhKey ?? '')
  if (!key) return { [`level_${workMode || 1}`]: level }
  const programme = sxhModeRaw?.length
    ? rawToSxhData(sxhModeRaw)
    : { work_mode: workMode || 1, level: levelRaw || 0 }
  return { [key]: sxhDataToRaw({ ...programme, level }) }
}

/**
 * The command that sets all pumps one step stronger (1) or softer (-1); undefined when that changes nothing. Where
 * their levels differ, all are set one step from the lowest, so that none gets stronger by more than that step.
 */
export function buildPumpStepCommand(pumps: DataPoints[], step: 1 | -1) {
  const command: Record<string, number | number[]> = {}
  const levelsOf = (name: string) => pumps.flatMap((pump) => (name in pump ? levelIn(pump[name]) : []))
  const set = (name: string, level: number, value: unknown) => {
    if (levelsOf(name).every((now) => now === level)) return
    const bytes = normalizeSxhBytes(value)
    command[name] = bytes ? sxhDataToRaw({ ...rawToSxhData(bytes), level }) : level
  }
  for (const pump of pumps) {
    const { workMode, sxhStatus, sxhModeStatus, isSxhRestMode } = resolvePumpLevelFromDevice(pump)
    if (isSxhRestMode) continue
    for (const name of levelPoints(pump)) {
      const stepped = adjustPumpLevelByDelta(lowestLevel(levelsOf(name)), step, workMode, sxhStatus)
      const level = Math.max(stepped, STEP)
      set(name, level, pump[name])
      // A programme has a level for each of its steps: later ones are lowered too, or the suction would get too strong
      // again.
      for (let next = sxhModeStatus + 1; step < 0; next++) {
        const later = buildSxhKey(sxhStatus, next)
        if (!(later in pump)) break
        if (lowestLevel(levelsOf(later)) > level) set(later, level, pump[later])
      }
    }
  }
  return Object.keys(command).length ? command : undefined
}
