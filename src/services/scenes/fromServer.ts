import { fields, text } from '@/services/request/reading'
import type { RequestResult } from '@/services/request/types'
import type { AutoScene, ManualScene, SceneAction } from '@/services/rest/scenes'
import { sceneApiRepeatToRepeatString } from './repeat'
import {
  type FenceCondition,
  newScene,
  type ReportCondition,
  type SceneCondition,
  type SceneListItem,
  type SceneRecord,
  type SceneResult,
  type TimerCondition,
  type WeatherCondition,
} from './types'

type Fields = Record<string, any>

/** The object behind a JSON text; nothing for any other text. */
function objectIn(json: unknown): Fields | undefined {
  try {
    return fields(JSON.parse(String(json)))
  } catch {
    return undefined
  }
}

/** The same, an empty one for any other text. */
export const fieldsIn = (json: unknown): Fields => objectIn(json) ?? {}

/** Digits that no other row of the list has. */
export const uniqueKey = () => String(Math.random()).slice(2)

// --- Lists

/** With its remark read, and the icon that is named there. */
function toSceneItem(scene: ManualScene): SceneListItem {
  try {
    const remark = JSON.parse(scene.remark)
    return { ...scene, remark, icon: text(remark.icon) }
  } catch {
    return { ...scene, icon: '' }
  }
}

export const toSceneList = ({ success, data }: RequestResult<ManualScene[]>): SceneListItem[] =>
  success && data ? data.map(toSceneItem) : []

/** In the list of one device a scene's own icon comes first. */
export const toDeviceSceneList = (answer: RequestResult<(ManualScene & { icon?: string })[]>) =>
  toSceneList(answer).map((scene, i) => ({ ...scene, icon: answer.data?.[i].icon || scene.icon }))

// --- The steps of a scene

function toStep(action: SceneAction): SceneResult | undefined {
  const { type, id, manualSceneId, notice, controlDevice } = action
  if (type === 'manual_scene' && manualSceneId !== undefined)
    return { type: 'COMPLETE_MANUALLY', manualSceneId, uniqueKey: uniqueKey() }
  if (type === 'notice')
    return { type: 'NOTICE', id, notice: { noticeType: 'notice', ...notice }, uniqueKey: uniqueKey() }
  if (type !== 'control' || !controlDevice) return undefined
  const [command] = controlDevice.cmds ?? []
  const attrs = objectIn(command?.attrs)
  const { taskType: label, dataType } = fieldsIn(controlDevice.remark)
  return {
    type: 'DEVICE_CTRL',
    id,
    controlId: controlDevice.id,
    attrs: attrs ?? {},
    ...(!attrs && { attrsText: command?.attrs }),
    dataType,
    label,
    attrsId: command?.id,
    sno: String(controlDevice.groupOrSno),
    isGroup: controlDevice.controlType === 'group',
    productKey: command?.productKey,
    uniqueKey: uniqueKey(),
  }
}

/** An action that waits first becomes a pause and the step itself. */
export function toSceneResults(action: SceneAction): SceneResult[] {
  const step = toStep(action)
  if (!step || !(action.delay > 0)) return step ? [step] : []
  return [{ type: 'DELAY', delay: action.delay / 1000, uniqueKey: uniqueKey() }, step]
}

// --- Its conditions

function toTimer({ repeat, time, date, id }: Fields): TimerCondition {
  const [hour, min] = String(time).split(':').map(Number)
  return { type: 'TIMER', repeat: sceneApiRepeatToRepeatString(repeat), time: { hour, min }, date, id }
}

function toDeviceReport(entry: Fields): ReportCondition {
  const { mac, sno, id, productKey, attrs, type } = entry
  const { taskType: label, dataType } = fieldsIn(entry.remark)
  const attrsType = type || 'normal'
  const common = { type: 'DEVICE_REPORT', mac, sno, id, productKey, label, dataType, attrsType } as const
  if (attrsType === 'alert') return { ...common, alertAttrs: attrs, opt: '==' }
  const [first, ...others] = (Array.isArray(attrs) ? attrs : []).flat()
  if (!first) return { ...common, attrs: {}, opt: '==', comparisons: attrs }
  const { left, right, opt } = first
  const value = dataType === 'Boolean' ? right !== '0' : right
  return { ...common, attrs: { [left]: value }, opt, ...(others.length > 0 && { comparisons: attrs }) }
}

const toFence = ({ latitude, longitude, radius, status, homeId, id }: Fields): FenceCondition => ({
  type: 'FENCE',
  latitude,
  longitude,
  radius,
  status,
  homeId,
  id,
})

const toWeather = (entry: Fields): WeatherCondition => {
  const { left, right, opt, id, cityName, cityId, latitude, longitude, unit, zone } = entry
  return { type: 'WEATHER', left, right, opt, id, cityName, cityId, latitude, longitude, unit, zone }
}

const toConditions = (scene: AutoScene): SceneCondition[] => [
  ...(scene.conditionDeviceReport ?? []).map(toDeviceReport),
  ...(scene.conditionTiming ?? []).map(toTimer),
  ...(scene.conditionEnclosure ?? []).map(toFence),
  ...(scene.conditionWeather ?? []).map(toWeather),
]

// --- Whole scenes, ready to be edited

function common({ id, name, remark, actions }: ManualScene | AutoScene) {
  const { icon, ...others } = fieldsIn(remark)
  return { ...newScene(), id, name, icon, remark: others, results: (actions ?? []).flatMap(toSceneResults) }
}

export const fromManualScene = (scene: ManualScene): SceneRecord => ({
  ...common(scene),
  scenesType: 'MANUAL',
  conditions: [{ type: 'COMPLETE_MANUALLY' }],
})

export const fromAutoScene = (scene: AutoScene): SceneRecord => ({
  ...common(scene),
  scenesType: 'AUTO',
  conditions: toConditions(scene),
  open: scene.open,
  also: scene.also,
})
