import { fields, flag, listOf, number, or, record, text } from '@/services/request/readers'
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

/** The object behind a JSON text, an empty one for any other text. */
export function fieldsIn(json: unknown): Fields {
  try {
    return fields(JSON.parse(String(json))) ?? {}
  } catch {
    return {}
  }
}

/** Digits that no other row of the list has. */
export const uniqueKey = () => String(Math.random()).slice(2)

// --- Lists

/** One that the app has written down. */
export const knownScene = record(
  { id: number, name: or(text, '') },
  { homeId: number, type: text, icon: text, open: flag, actions: listOf(fields) },
)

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

function toStep(kept: SceneAction): SceneResult {
  const { type, manualSceneId, notice, controlDevice } = kept
  const common = { kept, uniqueKey: uniqueKey() }
  if (type === 'manual_scene' && manualSceneId !== undefined)
    return { ...common, type: 'COMPLETE_MANUALLY', manualSceneId }
  if (type === 'notice') return { ...common, type: 'NOTICE', notice: { noticeType: 'notice', ...notice } }
  if (type !== 'control' || !controlDevice) return { ...common, type: 'OTHER' }
  const [command] = controlDevice.cmds ?? []
  const { taskType: label, dataType } = fieldsIn(controlDevice.remark)
  return {
    ...common,
    type: 'DEVICE_CTRL',
    attrs: fieldsIn(command?.attrs),
    dataType,
    label,
    sno: String(controlDevice.groupOrSno),
    isGroup: controlDevice.controlType === 'group',
    productKey: command?.productKey,
  }
}

/** An action that waits first becomes a pause and the step itself. */
export function toSceneResults(action: SceneAction): SceneResult[] {
  const step = toStep(action)
  if (!(action.delay > 0)) return [step]
  return [{ type: 'DELAY', delay: action.delay / 1000, uniqueKey: uniqueKey() }, step]
}

// --- Its conditions

function toTimer({ repeat, time, date }: Fields): TimerCondition {
  const [hour, min] = String(time).split(':').map(Number)
  return { type: 'TIMER', repeat: sceneApiRepeatToRepeatString(repeat), time: { hour, min }, date }
}

function toDeviceReport({ sno, productKey, attrs, type, remark }: Fields): ReportCondition {
  const { taskType: label, dataType } = fieldsIn(remark)
  const attrsType = type || 'normal'
  const common = { type: 'DEVICE_REPORT', sno, productKey, label, dataType, attrsType } as const
  if (attrsType === 'alert') return { ...common, alertAttrs: attrs, opt: '==' }
  const [first] = (Array.isArray(attrs) ? attrs : []).flat()
  if (!first) return { ...common, attrs: {}, opt: '==' }
  const { left, right, opt } = first
  return { ...common, attrs: { [left]: dataType === 'Boolean' ? right !== '0' : right }, opt }
}

const toFence = ({ latitude, longitude, radius, status }: Fields): FenceCondition => ({
  type: 'FENCE',
  latitude,
  longitude,
  radius,
  status,
})

const toWeather = ({ left, right, opt, cityName, latitude, longitude }: Fields): WeatherCondition => ({
  type: 'WEATHER',
  left,
  right,
  opt,
  cityName,
  latitude,
  longitude,
})

const conditionsIn = (entries: Fields[] | undefined, read: (entry: Fields) => SceneCondition) =>
  (entries ?? []).map((kept) => ({ ...read(kept), id: kept.id, kept }))

const toConditions = (scene: AutoScene): SceneCondition[] => [
  ...conditionsIn(scene.conditionDeviceReport, toDeviceReport),
  ...conditionsIn(scene.conditionTiming, toTimer),
  ...conditionsIn(scene.conditionEnclosure, toFence),
  ...conditionsIn(scene.conditionWeather, toWeather),
]

// --- Whole scenes, ready to be edited

function common(kept: ManualScene | AutoScene) {
  const { id, name, remark, actions = [] } = kept
  const { icon } = fieldsIn(remark)
  return { ...newScene(), id, name, icon, kept, results: actions.flatMap(toSceneResults) }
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
