import { fields, fieldsIn, flag, listOf, number, or, record, text } from '@/services/request/readers'
import type { RequestResult } from '@/services/request/types'
import type { AutoSceneBody, ManualSceneBody, SceneAction } from '@/services/rest/scenes'
import { readConditions } from './conditions'
import { newScene, type SceneListItem, type SceneRecord, type SceneResult } from './types'

/** Random digits, which tell the rows of a list apart. */
export const uniqueKey = () => String(Math.random()).slice(2)

// --- Lists

/** A scene as the app has stored it. */
export const knownScene = record(
  { id: number, name: or(text, '') },
  { homeId: number, type: text, icon: text, open: flag, actions: listOf(fields) },
)

/** Parses the scene's remark, which also has its icon. */
function toSceneItem(scene: ManualSceneBody): SceneListItem {
  try {
    const remark = JSON.parse(scene.remark)
    return { ...scene, remark, icon: text(remark.icon) }
  } catch {
    return { ...scene, icon: '' }
  }
}

export const toSceneList = ({ success, data }: RequestResult<ManualSceneBody[]>): SceneListItem[] =>
  success && data ? data.map(toSceneItem) : []

/** In the list of one device a scene's own icon comes first. */
export const toDeviceSceneList = (answer: RequestResult<(ManualSceneBody & { icon?: string })[]>) =>
  toSceneList(answer).map((scene, i) => ({ ...scene, icon: answer.data?.[i].icon || scene.icon }))

// --- The steps of a scene

function toCommand(control: NonNullable<SceneAction['controlDevice']>) {
  const [command] = control.cmds ?? []
  const { taskType: label, dataType } = fieldsIn(control.remark)
  return {
    type: 'DEVICE_CTRL',
    attrs: fieldsIn(command?.attrs),
    dataType,
    label,
    sno: String(control.groupOrSno),
    isGroup: control.controlType === 'group',
    productKey: command?.productKey,
  } as const
}

function toStep(kept: SceneAction): SceneResult {
  const { type, manualSceneId, notice, controlDevice } = kept
  const common = { kept, uniqueKey: uniqueKey() }
  const unknown = { ...common, type: 'OTHER' } as const
  switch (type) {
    case 'manual_scene':
      return manualSceneId === undefined ? unknown : { ...common, type: 'COMPLETE_MANUALLY', manualSceneId }
    case 'notice':
      return { ...common, type: 'NOTICE', notice: { noticeType: 'notice', ...notice } }
    case 'control':
      return controlDevice ? { ...common, ...toCommand(controlDevice) } : unknown
  }
  // A newer release of the app may know other types of steps.
  return unknown
}

/** The steps for an action: one that begins with a delay becomes a pause and the step itself. */
export function toSceneResults(action: SceneAction): SceneResult[] {
  const step = toStep(action)
  if (!(action.delay > 0)) return [step]
  return [{ type: 'DELAY', delay: action.delay / 1000, uniqueKey: uniqueKey() }, step]
}

// --- Whole scenes, ready to be edited

function common(kept: ManualSceneBody | AutoSceneBody) {
  const { id, name, remark, actions = [] } = kept
  const { icon } = fieldsIn(remark)
  return { ...newScene(), id, name, icon, kept, results: actions.flatMap(toSceneResults) }
}

export const fromManualScene = (scene: ManualSceneBody): SceneRecord => ({
  ...common(scene),
  scenesType: 'MANUAL',
  conditions: [{ type: 'COMPLETE_MANUALLY' }],
})

export const fromAutoScene = (scene: AutoSceneBody): SceneRecord => ({
  ...common(scene),
  scenesType: 'AUTO',
  conditions: readConditions(scene),
  open: scene.open,
  also: scene.also,
})
