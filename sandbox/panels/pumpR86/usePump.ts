import { CONNECTED, IN_REACH, membersOf, type Values } from '../members.ts'
import { React } from '../names.ts'
import type { Panel } from '../parts/context.ts'

/** The app connects by itself; when that has not helped for so long, the panel asks again. */
const ASK_AGAIN = 4000
/** The programme that is built into the pump. */
const LOCAL_CYCLE = 2

type Codec = typeof import('../../../src/services/pump/levelCodec.ts')

const steps = (data: Values) => Object.keys(data).filter((name) => /^local_sxh_mode\d+$/.test(name)).length

/** Whoever leaves the app keeps the pump at hand. What it tells from then on, the app hears by itself. */
function useAtHand({ callService, canCtrl, device, groupDevices }: Panel, pump?: Values) {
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

/**
 * What the pump does, and what can be asked of it. Pumps of a group do the same: the gentlest one that works speaks for
 * all, so that no touch makes another one stronger than by a step.
 */
export function usePump(panel: Panel) {
  const { callService, canCtrl, templateComponents } = panel
  const codec: Codec = templateComponents.pumpIslandFormat
  const pumps = membersOf(panel)
  const levelOf = ({ data }: { data: Values }) => codec.resolvePumpLevelFromDevice(data).levelRaw
  const reached = pumps
    .filter(({ reach }) => reach === CONNECTED)
    .sort((one, other) => levelOf(one) - levelOf(other))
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
  /** Pumps differ in what they have; one that has told nothing yet may have all. */
  const has = (name: string) => name in data || !Object.keys(data).length
  const hasLevel = inCycle || has(`level_${workMode}`)
  // Without the programme's own bytes a new level would take its rhythm and time away.
  const isLevelFree = hasLevel && !isSxhRestMode && (!inCycle || Boolean(sxhModeRaw?.length))

  const isOn = data.power_status === true
  const isRunning = isOn && data.start_status === true
  useAtHand(panel, isOn ? { ...data, ...state } : undefined)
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
    hasLevel,
    level,
    highest,
    isResting: isSxhRestMode,
    cycle: inCycle ? { step: sxhModeStatus, steps: steps(data) } : undefined,
    battery: batteries.length ? Math.min(...batteries) : undefined,
    isCharging: data.charging === true,
    light: has('Night_light_status') ? data.Night_light_status === true : undefined,
    canSoften: may && isOn && isLevelFree && level > 1,
    canStrengthen: may && isOn && isLevelFree && level < highest,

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
