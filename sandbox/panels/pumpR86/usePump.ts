import { CONNECTED, IN_REACH, membersOf, type Values } from '../members.ts'
import { type PanelProps, React } from '../names.ts'

/** The app connects by itself; when that has not helped for so long, the panel asks again. */
const ASK_AGAIN = 4000
/** The programme that is built into the pump. */
const LOCAL_CYCLE = 2

type Codec = typeof import('../../../src/services/pump/levelCodec.ts')

const steps = (data: Values) => Object.keys(data).filter((name) => /^local_sxh_mode\d+$/.test(name)).length

/** Whoever leaves the app keeps the pump at hand. What it tells from then on, the app hears by itself. */
function useAtHand({ callService, canCtrl, device, groupDevices }: PanelProps['screenProps'], pump?: Values) {
  const isOwn = pump && device && canCtrl && !groupDevices.length
  const state = isOwn && {
    deviceName: device.name,
    mac: device.mac,
    productKey: device.productKey,
    powerStatus: true,
    startStatus: pump.start_status === true,
    workMode: pump.workMode,
    levelRaw: pump.levelRaw,
    sxhStatus: pump.sxhStatus,
    sxhKey: pump.sxhKey,
    sxhModeRaw: pump.sxhModeRaw,
    sxhModeStatus: pump.sxhModeStatus,
  }
  React.useEffect(() => {
    if (state) callService('updatePumpIslandSession', { ...state, workTimeSeconds: pump?.work_sum_time })
  }, [JSON.stringify(state)])
}

/** What the pump does, and what can be asked of it. Pumps of a group do the same: the one that works speaks for all. */
export function usePump(screenProps: PanelProps['screenProps']) {
  const { callService, canCtrl, templateComponents } = screenProps
  const codec: Codec = templateComponents.pumpIslandFormat
  const pumps = membersOf(screenProps)
  const reached = pumps.filter(({ reach }) => reach === CONNECTED)
  const isReached = reached.length > 0
  const { data = {} as Values } =
    reached.find((pump) => pump.data.power_status && pump.data.start_status) ??
    reached.find((pump) => pump.data.power_status) ??
    reached[0] ??
    pumps[0] ??
    {}
  const batteries = (isReached ? reached : pumps).flatMap((pump) => pump.data.battery_percentage ?? [])

  const isWaiting = pumps.some(({ reach }) => reach === IN_REACH)
  React.useEffect(() => {
    if (!isWaiting) return
    const timer = setInterval(() => callService('connectBle'), ASK_AGAIN)
    return () => clearInterval(timer)
  }, [isWaiting])

  const state = codec.resolvePumpLevelFromDevice(data)
  const { workMode, levelRaw, sxhStatus, isSxhRestMode, sxhModeRaw, sxhModeStatus } = state
  const inCycle = sxhStatus > 0

  const level = Math.floor(levelRaw / 100)
  const highest = Math.floor(codec.getPumpLevelMax(workMode, sxhStatus) / 100)
  // Without the programme's own bytes a new level would take its rhythm and time away.
  const hasLevel = !isSxhRestMode && (!inCycle || Boolean(sxhModeRaw?.length))

  const isOn = data.power_status === true
  const isRunning = isOn && data.start_status === true
  useAtHand(screenProps, isOn ? { ...data, ...state } : undefined)
  const may = canCtrl && isReached
  const send = (values: Values) => {
    if (may) callService('sendCmd', values)
  }
  const change = (delta: 1 | -1) =>
    send(
      codec.buildPumpLevelCommand(state, codec.adjustPumpLevelByDelta(levelRaw, delta, workMode, sxhStatus)),
    )

  return {
    may,
    isReached,
    isComing: !isReached && pumps.some(({ reach }) => reach > 0),
    isFaulty: reached.some((pump) => pump.isFaulty),
    reached: reached.length,
    pumps: pumps.length,
    isOn,
    isRunning,
    seconds: Number(data.work_sum_time) || 0,
    hasBegun: isOn && Number(data.work_status) > 0,
    /** What the pump itself says, whatever was just asked of it. */
    isInSession: Number(data.work_status) > 0,
    mode: workMode,
    level,
    highest,
    isResting: isSxhRestMode,
    cycle: inCycle ? { step: sxhModeStatus, steps: steps(data) } : undefined,
    battery: batteries.length ? Math.min(...batteries) : undefined,
    isCharging: data.charging === true,
    light: data.Night_light_status === true,
    canSoften: may && isOn && hasLevel && level > 1,
    canStrengthen: may && isOn && hasLevel && level < highest,

    toggleStart: () => send(isOn ? { start_status: !isRunning } : { power_status: true, start_status: true }),
    togglePower: () => send({ power_status: !isOn }),
    softer: () => change(-1),
    stronger: () => change(1),
    setMode: (mode: number) => send({ ...(inCycle && { sxh_status: 0 }), work_mode: mode }),
    toggleCycle: () => send({ sxh_status: inCycle ? 0 : LOCAL_CYCLE }),
    toggleLight: () => send({ Night_light_status: data.Night_light_status !== true }),
  }
}

export type Pump = ReturnType<typeof usePump>
