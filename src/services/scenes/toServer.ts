import { dayjs } from '@/config/utils/zonedDates'
import type { SceneAction } from '@/services/rest/scenes'
import { getTimeString, toApiRepeat } from './repeat'
import type {
  DeviceResult,
  ReportCondition,
  SceneCondition,
  SceneDeviceEntry,
  SceneRecord,
  SceneResult,
  TimerCondition,
} from './types'

type Devices = Pick<SceneDeviceEntry, 'sno' | 'isGroup'>[]

// --- Steps

/** A group that the home's list lacks just then stays the group that it was. */
function isGroup({ sno, isGroup }: DeviceResult, devices: Devices) {
  const entry = devices.find((device) => String(device.sno) === String(sno))
  return Boolean(entry ? entry.isGroup : isGroup)
}

/** The steps as they are saved: each carries the pauses before it, in milliseconds. A pause at the end stays. */
export function foldDelays(results: SceneResult[], devices: Devices): SceneResult[] {
  const folded: SceneResult[] = []
  let pause = 0
  results.forEach((result, i) => {
    const delay = pause + (result.delay ?? 0)
    const inMilliseconds = Math.round(delay * 1000)
    const isLast = i === results.length - 1
    pause = result.type === 'DELAY' && !isLast ? delay : 0
    if (result.type === 'DEVICE_CTRL') {
      folded.push({ ...result, delay: inMilliseconds, isGroup: isGroup(result, devices) })
    } else if (result.type !== 'DELAY' || isLast) folded.push({ ...result, delay: inMilliseconds })
  })
  return folded
}

const toControl = (result: DeviceResult): SceneAction['controlDevice'] => ({
  id: result.controlId,
  cmds: [
    {
      id: result.attrsId,
      attrs: result.attrsText ?? JSON.stringify(result.attrs),
      productKey: result.productKey,
    },
  ],
  remark: JSON.stringify({ taskType: result.label, dataType: result.dataType }),
  groupOrSno: result.sno,
  controlType: result.isGroup ? 'group' : 'device',
})

export function toSceneAction(result: SceneResult, sort: number): SceneAction {
  const common = { delay: result.delay ?? 0, sort }
  if (result.type === 'COMPLETE_MANUALLY')
    return { ...common, type: 'manual_scene', manualSceneId: result.manualSceneId }
  if (result.type === 'NOTICE') {
    const { noticeType, targets } = result.notice
    return { ...common, type: 'notice', id: result.id, notice: { remark: '', noticeType, targets } }
  }
  if (result.type === 'DEVICE_CTRL')
    return { ...common, type: 'control', id: result.id, controlDevice: toControl(result) }
  return common
}

// --- Conditions

/** Hours east of Greenwich. */
const zone = () => dayjs().utcOffset() / 60

const toTiming = ({ date, repeat, id, time }: TimerCondition) => ({
  ...(date ? { date } : { repeat: toApiRepeat(repeat) }),
  remark: '',
  id,
  time: getTimeString(time),
  zone: zone(),
})

function comparisonsOf({ attrs = {}, opt, attrsType, alertAttrs, comparisons }: ReportCondition) {
  if (attrsType === 'alert') return alertAttrs
  if (comparisons) return comparisons
  const [first] = Object.entries(attrs)
  if (!first) return []
  const [left, value] = first
  return [[{ left, opt, right: String(typeof value === 'boolean' ? Number(value) : value) }]]
}

const toReport = (condition: ReportCondition) => {
  const { id, label, dataType, attrsType, productKey, sno, mac } = condition
  return {
    id,
    remark: JSON.stringify({ taskType: label, dataType }),
    attrsType,
    attrs: comparisonsOf(condition),
    productKey,
    sno,
    ...(mac && { mac }),
  }
}

export function toRestCondition(condition: SceneCondition) {
  switch (condition.type) {
    case 'TIMER':
      return toTiming(condition)
    case 'FENCE': {
      const { latitude, longitude, radius, status, id } = condition
      return { latitude, longitude, radius, status, conditionId: id }
    }
    case 'WEATHER': {
      const { cityName, latitude, longitude, opt, right, left } = condition
      return { cityName, latitude, longitude, opt, right, left, unit: 'C', zone: zone() }
    }
    case 'DEVICE_REPORT':
      return toReport(condition)
  }
}

// --- Whole scenes

const common = ({ results, name, icon, remark }: SceneRecord, homeId: number) => ({
  actions: results.map(toSceneAction),
  name,
  remark: JSON.stringify({ ...remark, icon }),
  homeId,
})

export const toManualSceneBody = (scene: SceneRecord, homeId: number) => common(scene, homeId)

export function toAutoSceneBody(scene: SceneRecord, homeId: number) {
  const entries = (type: SceneCondition['type'], others: (condition: any) => object = () => ({})) =>
    scene.conditions
      .filter((condition) => condition.type === type)
      .map((condition) => ({ ...toRestCondition(condition), ...others(condition) }))
  const { open, also, id } = scene
  return {
    ...common(scene, homeId),
    conditionTiming: entries('TIMER'),
    conditionEnclosure: entries('FENCE', () => ({ homeId })),
    conditionDeviceReport: entries('DEVICE_REPORT', ({ attrsType }) => ({ type: attrsType || 'normal' })),
    conditionWeather: entries('WEATHER'),
    open,
    also,
    id,
  }
}
