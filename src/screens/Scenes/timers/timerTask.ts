import { type TextKey, translate } from '@/config/i18n/translate'
import { settings } from '@/config/settings'
import { fieldsIn } from '@/services/request/readers'
import type { AutoScene, SceneAction } from '@/services/rest/scenes'
import { toTiming, writeConditions } from '@/services/scenes/conditions'
import { sceneApiRepeatToRepeatString } from '@/services/scenes/repeat'
import { isPast, timerCondition } from '@/services/scenes/timeCondition'
import type { Attrs, TimeOfDay } from '@/services/scenes/types'

export interface TaskDevice {
  sno?: string
  productKey: string
  name?: string
}

/** At a time of day, one appliance is told something. Homes keep it as a scene. */
export interface TimerTask {
  name: string
  device?: TaskDevice
  time?: TimeOfDay
  /** Places in the week joined by commas, or "-1" for once. */
  repeat: string
  attrs: Attrs
  /** The scene of an existing one: what nobody has changed goes back as it came. */
  kept?: Partial<AutoScene>
}

export interface TimerTaskAttribute {
  attr: string
  type: 'bool' | 'string'
  /** Key of its text. */
  name: TextKey
  unit?: string
}

const { products } = settings
const power: TimerTaskAttribute = { attr: 'switch', type: 'bool', name: '开关' }
const night: TimerTaskAttribute = { attr: 'night_mode_switch', type: 'bool', name: '夜间模式定时开关' }
const programme: TimerTaskAttribute = { attr: 'custom_mode', type: 'string', name: '自定义场景定时' }

const timerTaskAttributeSets: Record<string, TimerTaskAttribute[]> = {
  [products.makerN75.productKey]: [
    power,
    { attr: 'temp_set', type: 'bool', name: '温度设置', unit: '℃' },
    { attr: 'boiling', type: 'bool', name: '煮沸' },
    { attr: 'mute', type: 'bool', name: '静音' },
  ],
  [products.steriliserH86.productKey]: [power],
  [products.twinChamberT90.productKey]: [night],
  [products.twinChamberT96.productKey]: [night],
  [products.steriliserMakerC98.productKey]: [programme],
  [products.steriliserMakerC90.productKey]: [programme],
}

export const attributesOf = (device?: TaskDevice) => timerTaskAttributeSets[device?.productKey ?? ''] ?? []
/** What is set, as people read it. */
export function settingText({ type, unit = '' }: TimerTaskAttribute, value: unknown) {
  if (value === undefined || value === null) return undefined
  return type === 'string' || unit ? `${value}${unit}` : translate(value ? 'ON' : 'OFF')
}

/** All that a timer tells an appliance: its step bears no name. */
export const settingTexts = (productKey: string, attrs: Attrs) =>
  attributesOf({ productKey }).flatMap((attribute) => {
    const text = settingText(attribute, attrs[attribute.attr])
    return text ? `${translate(attribute.name)} ${text}` : []
  })

const isCustomModeProduct = (device?: TaskDevice) => attributesOf(device).includes(programme)

export const newTask = (): TimerTask => ({ name: '', repeat: '-1', attrs: {} })

/** What another appliance can't be told goes. */
export const withDevice = (task: TimerTask, device: TaskDevice): TimerTask => {
  if (task.device?.productKey === device.productKey) return { ...task, device }
  const names = attributesOf(device).map(({ attr }) => attr)
  return {
    ...task,
    device,
    attrs: Object.fromEntries(Object.entries(task.attrs).filter(([name]) => names.includes(name))),
  }
}

/** The task that a scene is; nothing for one that is more than a time and a command to an appliance. */
export function toTask(scene: Partial<AutoScene>, devices: TaskDevice[]): TimerTask | undefined {
  const { actions, conditionTiming } = scene
  // A newer release of the app may have saved conditions of other kinds.
  const conditions = Object.entries(scene).flatMap(([name, list]) =>
    Array.isArray(list) && name.startsWith('condition') ? list : [],
  )
  const [action] = actions ?? []
  const [timing] = (conditionTiming ?? []) as any[]
  const control = action?.controlDevice
  const isPlain =
    actions?.length === 1 &&
    conditionTiming?.length === 1 &&
    conditions.length === 1 &&
    !action.delay &&
    control?.cmds?.length === 1
  if (!isPlain || control.controlType !== 'device') return undefined
  const [hour, min] = String(timing.time).split(':').map(Number)
  const device = devices.find(({ sno }) => sno === String(control.groupOrSno))
  const [command] = control.cmds
  const attrs = fieldsIn(command.attrs)
  const isCustom = isCustomModeProduct(device) && 'custom_mode' in attrs
  return {
    name: scene.name ?? '',
    device: device && { ...device },
    time: { hour, min },
    repeat: sceneApiRepeatToRepeatString(timing.repeat) || '-1',
    attrs: isCustom ? { custom_mode: attrs.custom_mode } : attrs,
    kept: scene,
  }
}

const customModeCommand = (text: string) => ({
  smart_scenes: 255,
  scene_mode_switch: 255,
  work_mode: 4,
  custom_mode: text,
})

/** What is sent to the appliance; nothing as long as nothing is set. */
function commandOf({ device, attrs }: TimerTask): Attrs | undefined {
  const set = Object.entries(attrs).filter(([, value]) => value !== undefined && value !== null)
  if (!isCustomModeProduct(device)) return set.length ? Object.fromEntries(set) : undefined
  const text = String(attrs.custom_mode ?? '')
    .trim()
    .toUpperCase()
  return text ? customModeCommand(text) : undefined
}

/** The key of the text that tells what is missing. */
export function lackOf(task: TimerTask) {
  if (!task.device?.productKey || !task.device.sno) return 'PLEASE_SELECT_DEVICE'
  if (!task.name.trim()) return '请输入任务名称'
  if (!task.time) return '请选择时间'
  return commandOf(task) ? undefined : '请设置功能'
}

function timingOf({ time, repeat, kept }: TimerTask) {
  const before = kept?.conditionTiming?.[0]
  const now: Attrs = toTiming(timerCondition(time!, repeat))
  const isSame = before?.time === now.time && String(before?.repeat ?? '') === String(now.repeat ?? '')
  return isSame && !isPast(before!) ? before : { ...now, id: before?.id }
}

function actionOf(task: TimerTask): SceneAction {
  const { sno, productKey } = task.device!
  const before = task.kept?.actions?.[0]
  const control = before?.controlDevice
  const attrs = JSON.stringify(commandOf(task))
  if (before && control?.groupOrSno === sno && control?.cmds[0].attrs === attrs) return before
  return {
    delay: 0,
    sort: 0,
    type: 'control',
    id: before?.id,
    controlDevice: {
      id: control?.id,
      cmds: [{ id: control?.cmds[0].id, attrs, productKey }],
      remark: '',
      groupOrSno: sno!,
      controlType: 'device',
    },
  }
}

/** The scene of a task that lacks nothing. */
export const toScene = (task: TimerTask, homeId: number) => ({
  ...task.kept,
  actions: [actionOf(task)],
  ...writeConditions([], homeId),
  conditionTiming: [timingOf(task)],
  name: task.name.trim(),
  homeId,
  open: true,
  also: true,
})
