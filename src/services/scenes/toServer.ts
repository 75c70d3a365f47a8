import { phoneZone, zoneNow } from '@/services/clockZone'
import type { AutoScene, SceneAction } from '@/services/rest/scenes'
import { fieldsIn } from './fromServer'
import { getTimeString, toApiRepeat } from './repeat'
import { isPast, timerCondition } from './timeCondition'
import type {
  DeviceResult,
  FenceCondition,
  ReportCondition,
  SceneCondition,
  SceneRecord,
  SceneResult,
  TimerCondition,
  WeatherCondition,
} from './types'

// --- Steps

/** The steps as they are saved: each carries the pauses before it, in milliseconds. A pause at the end stays. */
export function foldDelays(results: SceneResult[]): SceneResult[] {
  const folded: SceneResult[] = []
  let pause = 0
  results.forEach((result, i) => {
    const delay = pause + (result.delay ?? 0)
    const isBetween = result.type === 'DELAY' && i < results.length - 1
    pause = isBetween ? delay : 0
    if (!isBetween) folded.push({ ...result, delay: Math.round(delay * 1000) })
  })
  return folded
}

const toControl = (result: DeviceResult): SceneAction['controlDevice'] => ({
  cmds: [{ attrs: JSON.stringify(result.attrs), productKey: result.productKey }],
  remark: JSON.stringify({ taskType: result.label, dataType: result.dataType }),
  groupOrSno: result.sno,
  controlType: result.isGroup ? 'group' : 'device',
})

function newAction(result: SceneResult): Partial<SceneAction> {
  if (result.type === 'COMPLETE_MANUALLY')
    return { type: 'manual_scene', manualSceneId: result.manualSceneId }
  if (result.type === 'NOTICE') {
    const { noticeType, targets } = result.notice
    return { type: 'notice', notice: { remark: '', noticeType, targets } }
  }
  return result.type === 'DEVICE_CTRL' ? { type: 'control', controlDevice: toControl(result) } : {}
}

export const toSceneAction = (result: SceneResult, sort: number): SceneAction => ({
  ...(result.kept ?? newAction(result)),
  delay: result.delay ?? 0,
  sort,
})

// --- Conditions

export const toTiming = ({ date, repeat, time }: Omit<TimerCondition, 'type'>) => ({
  ...(date ? { date } : { repeat: toApiRepeat(repeat) }),
  remark: '',
  time: getTimeString(time),
  zone: phoneZone(date && `${date} ${getTimeString(time)}`),
})

function comparisonsOf({ attrs = {}, opt, dataType }: ReportCondition) {
  const isFlag = (value: unknown) => dataType === 'Boolean' && typeof value === 'boolean'
  return Object.entries(attrs)
    .slice(0, 1)
    .map(([left, value]) => [{ left, opt, right: String(isFlag(value) ? Number(value) : value) }])
}

const toReport = (condition: ReportCondition) => {
  const { label, dataType, attrsType, alertAttrs, productKey, sno } = condition
  return {
    remark: JSON.stringify({ taskType: label, dataType }),
    attrsType,
    type: attrsType,
    attrs: attrsType === 'alert' ? alertAttrs : comparisonsOf(condition),
    productKey,
    sno,
  }
}

const toPlace = ({ latitude, longitude, radius, status }: FenceCondition) => ({
  latitude,
  longitude,
  radius,
  status,
})

const toWeather = ({ cityName, latitude, longitude, opt, right, left }: WeatherCondition) => ({
  cityName,
  latitude,
  longitude,
  opt,
  right,
  left,
  unit: 'C',
  zone: phoneZone(),
})

// --- Whole scenes

export const toManualSceneBody = ({ results, name, icon, kept }: SceneRecord, homeId: number) => ({
  ...kept,
  actions: results.map(toSceneAction),
  name,
  remark: JSON.stringify({ ...fieldsIn(kept?.remark), icon }),
  homeId,
})

type Entry = Record<string, any>

export function toAutoSceneBody(scene: SceneRecord, homeId: number) {
  const entries = <T extends SceneCondition['type']>(
    type: T,
    build: (condition: Extract<SceneCondition, { type: T }>) => Entry,
  ) =>
    scene.conditions
      .filter((condition) => condition.type === type)
      .map((condition): Entry => condition.kept ?? build(condition as Extract<SceneCondition, { type: T }>))
  const { open, also } = scene
  return {
    ...toManualSceneBody(scene, homeId),
    conditionTiming: entries('TIMER', toTiming),
    // The server names the id of a place otherwise than it wants to be told.
    conditionEnclosure: entries('FENCE', toPlace).map(({ id, ...place }) => ({
      ...place,
      conditionId: id,
      homeId,
    })),
    conditionDeviceReport: entries('DEVICE_REPORT', toReport),
    conditionWeather: entries('WEATHER', toWeather),
    open,
    also,
  }
}

/** An automatic scene whose only day has passed, with the next day on which its time comes; nothing for any other. */
export function withComingDays(scene: AutoScene): AutoScene | undefined {
  const { conditionTiming = [] } = scene
  if (!conditionTiming.some(isPast)) return undefined
  const renewed = (entry: Entry) => {
    const [hour, min] = String(entry.time).split(':').map(Number)
    return { ...entry, ...toTiming(timerCondition({ hour, min })), remark: entry.remark }
  }
  return {
    ...scene,
    conditionTiming: conditionTiming.map((entry) => (isPast(entry) ? renewed(entry) : entry)),
  }
}

/** An automatic scene whose place has changed its clocks since it was saved; nothing for any other. */
export function withZonesNow(scene: AutoScene): AutoScene | undefined {
  let isChanged = false
  const renewed = (entries?: Entry[]) =>
    entries?.map((entry) => {
      const { zone, date, time } = entry
      const now = typeof zone === 'number' ? zoneNow(zone, date && `${date} ${time}`) : zone
      isChanged ||= now !== zone
      return { ...entry, zone: now }
    })
  const { conditionTiming, conditionWeather } = scene
  const times = { conditionTiming: renewed(conditionTiming), conditionWeather: renewed(conditionWeather) }
  return isChanged ? { ...scene, ...times } : undefined
}
