/*
 * Turns scenes as the server stores them into the records that the lists and the editor use. For
 * editing, `fromManualScene` and `fromAutoScene` both start with `common`, which lays the id,
 * name, icon and steps over the defaults of `newScene`, and then add the conditions. Actions pass
 * one by one through `toSceneResults`; conditions pass through one converter per kind. Malformed
 * remarks are tolerated throughout, whereas unreadable attributes of a command end the list of
 * steps.
 */
import { text } from '@/services/request/reading'
import type { RequestResult } from '@/services/request/types'
import type { AutoScene, FavoriteRecord, ManualScene, SceneAction } from '@/services/rest/scenes'
import {
  newScene,
  type SceneCondition,
  type SceneListItem,
  type SceneRecord,
  type SceneResult,
} from './types'

/** The days as scenes count them. */
export const WEEK = ['sun', 'mon', 'tue', 'wed', 'thu', 'fri', 'sat']

type Fields = Record<string, any>

/**
 * Missing or malformed text and the JSON text `null` all give an empty object, so callers can
 * destructure the result without a check.
 */
function parsed(text?: string): Fields {
  try {
    return JSON.parse(text ?? '') ?? {}
  } catch {
    return {}
  }
}

/**
 * Cuts off the leading "0.", so 0.4821 gives "4821". The key is drawn anew at each conversion: it
 * can't identify a step across two loads.
 */
const uniqueKey = () => String(Math.random()).slice(2)

// --- Lists

/** With its remark read, and the icon that is named there. */
export function toSceneItem(scene: ManualScene): SceneListItem {
  try {
    const remark = JSON.parse(scene.remark)
    // Inside the `try` on purpose: a remark of `null` parses, but reading its icon throws, and the
    // scene then keeps its remark as text.
    return { ...scene, remark, icon: text(remark.icon) }
  } catch {
    return { ...scene, icon: '' }
  }
}

export const toSceneList = ({ success, data }: RequestResult<ManualScene[]>): SceneListItem[] =>
  success && data ? data.map(toSceneItem) : []

// --- The steps of a scene

function toStep(action: SceneAction): SceneResult | undefined {
  // Gives undefined for an action of another type or a control without its device. It throws if
  // there is no command or its `attrs` isn't JSON, and `toResults` relies on that to stop.
  const { type, id, manualSceneId, notice, controlDevice } = action
  if (type === 'manual_scene') return { type: 'COMPLETE_MANUALLY', manualSceneId, uniqueKey: uniqueKey() }
  if (type === 'notice') return { type: 'NOTICE', id, notice: { ...notice }, uniqueKey: uniqueKey() }
  if (type !== 'control' || !controlDevice) return undefined
  const [command] = controlDevice.cmds
  const { taskType: label, dataType } = parsed(controlDevice.remark)
  return {
    type: 'DEVICE_CTRL',
    id,
    controlId: controlDevice.id,
    attrs: JSON.parse(command.attrs),
    dataType,
    label,
    attrsId: command.id,
    sno: controlDevice.groupOrSno,
    productKey: command.productKey,
    uniqueKey: uniqueKey(),
  }
}

/** An action that waits first becomes a pause and the step itself. */
export function toSceneResults(action: SceneAction): SceneResult[] {
  // With a delay of 5000 this gives a DELAY of 5 and then the step. An action without a usable
  // step gives nothing, not even its pause.
  const step = toStep(action)
  if (!step || !(action.delay > 0)) return step ? [step] : []
  return [{ type: 'DELAY', delay: action.delay / 1000, uniqueKey: uniqueKey() }, step]
}

/** Ends at the first action that can't be read. */
function toResults(actions: SceneAction[] = []) {
  // Declared outside the `try`, so that what was read before a failure is kept: if the second of
  // three actions throws, the rows of the first are still returned.
  const results: SceneResult[] = []
  try {
    for (const action of actions) results.push(...toSceneResults(action))
  } catch (error) {
    console.warn('A step of the scene can’t be read.', error)
  }
  return results
}

// --- Its conditions

export const sceneApiRepeatToRepeatString = (days?: unknown[] | null) =>
  (days ?? []).map((day) => WEEK.indexOf(String(day))).join(',')

function toTimer({ repeat, time, date, id }: Fields): SceneCondition {
  // "07:30" becomes hour 7 and min 30. For the days, ["mon", "wed"] becomes "1,3", counted from
  // Sunday as 0.
  const [hour, min] = String(time).split(':').map(Number)
  return { type: 'TIMER', repeat: sceneApiRepeatToRepeatString(repeat), time: { hour, min }, date, id }
}

function toDeviceReport(entry: Fields): SceneCondition {
  const { mac, sno, id, productKey, attrs, type } = entry
  const { taskType: label, dataType } = parsed(entry.remark)
  // The entry's own `type` moves to `attrsType`, because `type` tells the kinds of condition apart
  // here.
  const attrsType = type || 'normal'
  const common = { type: 'DEVICE_REPORT', mac, sno, id, productKey, label, dataType, attrsType } as const
  if (attrsType === 'alert') return { ...common, alertAttrs: attrs, opt: '==' }
  // A normal report is a list of lists, of which the first comparison of the first group is read.
  // For a Boolean, a `right` of "0" becomes false and "1" becomes true.
  const { left, right, opt } = attrs?.[0]?.[0] ?? {}
  return { ...common, attrs: { [left]: dataType === 'Boolean' ? right !== '0' : right }, opt }
}

const toFence = ({ latitude, longitude, radius, status, homeId, id }: Fields): SceneCondition => ({
  type: 'FENCE',
  latitude,
  longitude,
  radius,
  status,
  homeId,
  id,
})

const toWeather = (entry: Fields): SceneCondition => {
  const { left, right, opt, id, cityName, cityId, latitude, longitude, unit, zone } = entry
  return { type: 'WEATHER', left, right, opt, id, cityName, cityId, latitude, longitude, unit, zone }
}

// --- Whole scenes, ready to be edited

const common = ({ id, name, remark, actions }: ManualScene | AutoScene) => ({
  ...newScene(),
  id,
  name,
  icon: parsed(remark).icon,
  results: toResults(actions),
})

/**
 * `saveScene` takes a scene for a manual one by the type of its first condition, hence the fixed
 * entry. `collection` is the scene's id if a favorite refers to it, otherwise false.
 */
export const fromManualScene = (scene: ManualScene, favorites: FavoriteRecord[]): SceneRecord => ({
  ...common(scene),
  scenesType: 'MANUAL',
  conditions: [{ type: 'COMPLETE_MANUALLY' }],
  collection: favorites.some(({ sceneId }) => sceneId === scene.id) && scene.id,
})

/**
 * The server keeps each kind of condition in a list of its own, which may be absent. They are
 * joined in this fixed order, whatever order they were added in.
 */
export const fromAutoScene = (scene: AutoScene): SceneRecord => ({
  ...common(scene),
  scenesType: 'AUTO',
  conditions: [
    ...(scene.conditionDeviceReport ?? []).map(toDeviceReport),
    ...(scene.conditionTiming ?? []).map(toTimer),
    ...(scene.conditionEnclosure ?? []).map(toFence),
    ...(scene.conditionWeather ?? []).map(toWeather),
  ],
  open: scene.open,
  also: scene.also,
})
