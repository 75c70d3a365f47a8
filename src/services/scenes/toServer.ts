/*
 * Turns the edited scene into the bodies that the server stores. `foldDelays` has to run first,
 * since the body functions copy each step's delay unchanged and expect milliseconds. Steps and
 * conditions with a `kept` original are sent from it, and only new ones are built from their
 * fields.
 */
import { fieldsIn } from '@/services/request/readers'
import type { AutoSceneBody, SceneAction } from '@/services/rest/scenes'
import { readConditions, toTiming, writeConditions } from './conditions'
import { isPast, timerCondition } from './timeCondition'
import type { DeviceResult, SceneRecord, SceneResult } from './types'

// --- Steps

/** The steps as they are saved: each carries the pauses before it, in milliseconds. A pause at the end stays. */
export function foldDelays(results: SceneResult[]): SceneResult[] {
  const folded: SceneResult[] = []
  let pause = 0
  results.forEach((result, i) => {
    // Pauses in a row add up: 30 and 20 seconds before a step give it 50,000 ms.
    const delay = pause + (result.delay ?? 0)
    const isBetween = result.type === 'DELAY' && i < results.length - 1
    pause = isBetween ? delay : 0
    // Rounding keeps whole milliseconds when fractions of seconds don't add up exactly.
    if (!isBetween) folded.push({ ...result, delay: Math.round(delay * 1000) })
  })
  return folded
}

/**
 * Attributes and remark travel as JSON text within the body.
 */
const toControl = (result: DeviceResult): SceneAction['controlDevice'] => ({
  cmds: [{ attrs: JSON.stringify(result.attrs), productKey: result.productKey }],
  remark: JSON.stringify({ taskType: result.label, dataType: result.dataType }),
  groupOrSno: result.sno,
  controlType: result.isGroup ? 'group' : 'device',
})

function newAction(result: SceneResult): Partial<SceneAction> {
  switch (result.type) {
    case 'COMPLETE_MANUALLY':
      return { type: 'manual_scene', manualSceneId: result.manualSceneId }
    case 'NOTICE': {
      const { noticeType, targets } = result.notice
      return { type: 'notice', notice: { remark: '', noticeType, targets } }
    }
    case 'DEVICE_CTRL':
      return { type: 'control', controlDevice: toControl(result) }
    // After folding, a pause is left only at the end; its action has just a delay and a place.
    case 'DELAY':
    case 'OTHER':
      return {}
  }
}

/**
 * Delay and place come after the kept fields, so moving a step or changing its pause takes effect
 * even on an otherwise untouched step.
 */
export const toSceneAction = (result: SceneResult, sort: number) =>
  ({ ...(result.kept ?? newAction(result)), delay: result.delay ?? 0, sort }) as SceneAction

// --- Whole scenes

export const toManualSceneBody = ({ results, name, icon, kept }: SceneRecord, homeId: number) => ({
  ...kept,
  actions: results.map(toSceneAction),
  name,
  remark: JSON.stringify({ ...fieldsIn(kept?.remark), icon }),
  homeId,
})

/**
 * The order matters: the written lists must replace those that came along with `kept`.
 */
export const toAutoSceneBody = (scene: SceneRecord, homeId: number) => ({
  ...toManualSceneBody(scene, homeId),
  ...writeConditions(scene.conditions, homeId),
  open: scene.open,
  also: scene.also,
})

/** The scene with the next day on which its time comes, if its only condition is a time on a day that has passed. */
export function withComingDay(scene: AutoSceneBody): AutoSceneBody | undefined {
  const [condition, ...others] = readConditions(scene)
  const timing = condition?.type === 'TIMER' && condition.kept
  // A time on days of the week has no date, so it never counts as past.
  if (!timing || others.length || !isPast(timing)) return undefined
  const { remark } = timing
  // With 07:05 and a passed date, the new date is today before 07:05 and tomorrow from then on.
  // The id stays, the zone becomes the phone's, and the old remark is put back because `toTiming`
  // empties it.
  return { ...scene, conditionTiming: [{ ...timing, ...toTiming(timerCondition(condition.time)), remark }] }
}
