import { type PanelProps, React } from '../names.ts'

/** How well a transport reaches the pump, as the app tells it. */
const IN_REACH = 1
const CONNECTED = 4
/** The app connects by itself; when that has not helped for so long, the panel asks again. */
const ASK_AGAIN = 4000
/** So long after a press the pump may still tell of an earlier one. */
const ANSWER = 1500
/** The programme that is built into the pump. */
const LOCAL_CYCLE = 2

type Codec = typeof import('../../../src/services/pump/levelCodec.ts')
type Values = Record<string, any>

const steps = (data: Values) => Object.keys(data).filter((name) => /^local_sxh_mode\d+$/.test(name)).length

/** What the pump does, and what can be asked of it. */
export function usePump({
  callService,
  device,
  deviceData,
  canCtrl,
  templateComponents,
}: PanelProps['screenProps']) {
  const codec: Codec = templateComponents.pumpIslandFormat
  const data: Values = ('data' in deviceData && deviceData.data) || {}
  const reach = Math.max(device?.bleCapacity?.state ?? 0, device?.wifiCapacity?.state ?? 0)
  const isReached = reach === CONNECTED

  React.useEffect(() => {
    if (reach !== IN_REACH) return
    const timer = setInterval(() => callService('connectBle'), ASK_AGAIN)
    return () => clearInterval(timer)
  }, [reach])

  const state = codec.resolvePumpLevelFromDevice(data)
  const { workMode, sxhStatus, isSxhRestMode, sxhModeRaw, sxhModeStatus } = state
  const inCycle = sxhStatus > 0

  // Quick presses build on each other, whatever the pump answers to the first ones meanwhile.
  const [wanted, setWanted] = React.useState<{ level: number; of: string }>()
  React.useEffect(() => {
    const timer = setTimeout(() => setWanted(undefined), ANSWER)
    return () => clearTimeout(timer)
  }, [wanted])
  const of = `${workMode} ${sxhStatus} ${sxhModeStatus}`
  const levelRaw = wanted?.of === of ? wanted.level : state.levelRaw
  const level = Math.floor(levelRaw / 100)
  const highest = Math.floor(codec.getPumpLevelMax(workMode, sxhStatus) / 100)
  // Without the programme's own bytes a new level would take its rhythm and time away.
  const hasLevel = !isSxhRestMode && (!inCycle || Boolean(sxhModeRaw?.length))

  const isOn = data.power_status === true
  const isRunning = isOn && data.start_status === true
  const may = canCtrl && isReached
  const send = (values: Values) => {
    if (may) callService('sendCmd', values)
  }
  const change = (delta: 1 | -1) => {
    const next = codec.adjustPumpLevelByDelta(levelRaw, delta, workMode, sxhStatus)
    setWanted({ level: next, of })
    send(codec.buildPumpLevelCommand(state, next))
  }

  return {
    may,
    isReached,
    isComing: reach > 0 && !isReached,
    isOn,
    isRunning,
    seconds: Number(data.work_sum_time) || 0,
    hasBegun: isOn && Number(data.work_status) > 0,
    mode: workMode,
    level,
    highest,
    isResting: isSxhRestMode,
    cycle: inCycle ? { step: sxhModeStatus, steps: steps(data) } : undefined,
    battery: data.battery_percentage as number | undefined,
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
