import { CONNECTED, IN_REACH, membersOf, type Values } from '../members.ts'
import type { Panel } from '../parts/context.ts'
import { React } from '../published.ts'

/** Milliseconds after which the panel asks again for a connection that the app hasn't made by itself. */
const ASK_AGAIN = 4000
/** Milliseconds that the pump has to report its state, which it is asked for at each return to the app. */
const REPORT_TIME = 400
/** Value of `sxh_status` for the comfort cycle that is built into the pump. */
const LOCAL_CYCLE = 2

type Codec = typeof import('../../../src/services/pump/levelCodec.ts')

const isOn = (data: Values) => data.power_status === true
const hasReported = (data: Values) => data.power_status !== undefined && data.start_status !== undefined

const steps = (data: Values) => Object.keys(data).filter((name) => /^local_sxh_mode\d+$/.test(name)).length

/** Makes the app offer the running pump's controls outside the app, such as in a floating window. */
function useControlsOutsideApp({ callService, canCtrl, device, groupDevices }: Panel, isPumpOn: boolean) {
  const isOwn = isPumpOn && device && canCtrl && !groupDevices.length
  React.useEffect(() => {
    if (!isOwn) return
    const { name: deviceName, mac, productKey } = device
    callService('updatePumpIslandSession', { deviceName, mac, productKey, powerStatus: true })
  }, [isOwn, device?.name])
}

/** While the pump's state isn't known, returns the last one for the `REPORT_TIME`, so that nothing flickers. */
function useSteady<Look extends { isKnown: boolean }>(look: Look) {
  const { isKnown } = look
  const known = React.useRef(look)
  if (isKnown) known.current = look
  const [isOver, setOver] = React.useState(false)
  React.useEffect(() => {
    setOver(false)
    if (isKnown) return
    const timer = setTimeout(() => setOver(true), REPORT_TIME)
    return () => clearTimeout(timer)
  }, [isKnown])
  return isOver || !known.current.isKnown ? look : known.current
}

/** The pump's state and its commands. In a group, the state is that of a pump that runs, if one does. */
export function usePump(panel: Panel) {
  const { callService, canCtrl, templateComponents } = panel
  const codec: Codec = templateComponents.pumpIslandFormat
  const isPumping = (data: Values) => isOn(data) && codec.isPumping(data)
  const pumps = membersOf(panel)
  const connected = pumps.filter(({ reach }) => reach === CONNECTED)
  const reached = connected.map(({ data }) => data)
  const isReached = reached.length > 0
  /** Until all pumps have reported their state, they can only be stopped. */
  const isKnown = isReached && reached.every(hasReported)
  const data = reached.find(isPumping) ?? reached.find(isOn) ?? reached[0] ?? {}
  const batteries = (isReached ? connected : pumps).flatMap((pump) => pump.data.battery_percentage ?? [])

  const isWaiting = pumps.some(({ reach }) => reach === IN_REACH)
  React.useEffect(() => {
    if (!isWaiting) return
    const timer = setInterval(() => callService('connectBle'), ASK_AGAIN)
    return () => clearInterval(timer)
  }, [isWaiting])

  const { workMode, sxhStatus, isSxhRestMode, sxhModeStatus } = codec.resolvePumpLevelFromDevice(data)
  const inCycle = sxhStatus > 0
  const highest = Math.floor(codec.getPumpLevelMax(workMode, sxhStatus) / 100)
  const levels = reached.flatMap(codec.getPumpLevels).map((level) => Math.floor(level / 100))
  const readable = levels.filter(Boolean)
  const level = readable.length ? Math.min(...readable) : 0
  const strongest = Math.max(level, ...readable)

  useControlsOutsideApp(panel, isOn(data))
  const may = canCtrl && isReached
  const canChange = may && isKnown && isOn(data)
  const stop = (values: Values) => {
    if (may) callService('sendCmd', values)
  }
  const send = (values?: Values) => {
    if (isKnown && values) stop(values)
  }
  const softer = codec.buildPumpStepCommand(reached, -1)
  const stronger = level < highest ? codec.buildPumpStepCommand(reached, 1) : undefined
  const isRunning = isPumping(data)
  const mayPump = isRunning || !isKnown
  const mayBeOn = isOn(data) || !isKnown
  const hasBegun = isOn(data) && Number(data.work_status) > 0

  const look = useSteady({
    may,
    canChange,
    isReached,
    isKnown,
    isComing: !isKnown && pumps.some(({ reach }) => reach > 0),
    isFaulty: connected.some((pump) => pump.isFaulty),
    reached: reached.length,
    pumps: pumps.length,
    isOn: isOn(data),
    isRunning,
    /** The pump runs, or may run since its state isn't known. */
    mayPump,
    mayBeOn,
    seconds: Number(data.work_sum_time) || 0,
    hasBegun,
    mode: workMode,
    /** The level, or the range of a group's levels; `undefined` in a mode without levels. */
    levels: levels.length ? (level < strongest ? `${level}–${strongest}` : level || '–') : undefined,
    level,
    highest,
    isResting: isSxhRestMode,
    cycle: inCycle ? { step: sxhModeStatus, steps: steps(data) } : undefined,
    battery: batteries.length ? Math.min(...batteries) : undefined,
    isCharging: reached.some(({ charging, charge_status }) => charging === true || charge_status === true),
    light: !isKnown || 'Night_light_status' in data ? data.Night_light_status === true : undefined,
    canSoften: canChange && Boolean(softer),
    canStrengthen: canChange && Boolean(stronger),
  })

  return {
    ...look,
    toggleStart() {
      if (mayPump) stop(codec.buildPumpPauseCommand(connected.map(({ shown }) => shown)))
      // A paused session goes on as it was; for a new one, pumps that are off are turned on, too.
      else send({ ...(!hasBegun && { power_status: true }), start_status: true })
    },
    togglePower: () => (mayBeOn ? stop({ power_status: false }) : send({ power_status: true })),
    softer: () => send(softer),
    stronger: () => send(stronger),
    setMode: (mode: number) => send({ ...(inCycle && { sxh_status: 0 }), work_mode: mode }),
    toggleCycle: () => send({ sxh_status: inCycle ? 0 : LOCAL_CYCLE }),
    toggleLight: () => send({ Night_light_status: data.Night_light_status !== true }),
  }
}

export type Pump = ReturnType<typeof usePump>
