import { type TextKey, translate } from '@/config/i18n/translate'
import { settings } from '@/config/settings'
import { fieldsIn } from '@/services/request/readers'
import type { AutoSceneBody, SceneAction } from '@/services/rest/scenes'
import { toTiming, writeConditions } from '@/services/scenes/conditions'
import { sceneApiRepeatToRepeatString } from '@/services/scenes/repeat'
import { isPast, timerCondition } from '@/services/scenes/timeCondition'
import type { Attrs, TimeOfDay } from '@/services/scenes/types'

export interface TaskDevice {
  sno?: string
  productKey: string
  name?: string
}

/** A timer: one appliance gets a command at a time of day. The server stores it as a scene. */
export interface TimerTask {
  name: string
  device?: TaskDevice
  time?: TimeOfDay
  /** Days of the week, such as "1,2" for Monday and Tuesday, or "-1" for once. */
  repeat: string
  attrs: Attrs
  /** The stored scene of an existing timer: its unchanged parts are sent back as they came. */
  storedScene?: Partial<AutoSceneBody>
}

export interface TimerTaskAttribute {
  attr: string
  type: 'bool' | 'string'
  /** Text key. */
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
/** The value of a setting as text. */
export function settingText({ type, unit = '' }: TimerTaskAttribute, value: unknown) {
  if (value === undefined || value === null) return undefined
  return type === 'string' || unit ? `${value}${unit}` : translate(value ? 'ON' : 'OFF')
}

/** Describes all settings of a timer, for the scene editor: a timer's command has no label. */
export const settingTexts = (productKey: string, attrs: Attrs) =>
  attributesOf({ productKey }).flatMap((attribute) => {
    const text = settingText(attribute, attrs[attribute.attr])
    return text ? `${translate(attribute.name)} ${text}` : []
  })

const isCustomModeProduct = (device?: TaskDevice) => attributesOf(device).includes(programme)

export const newTask = (): TimerTask => ({ name: '', repeat: '-1', attrs: {} })

/** Changes the timer's appliance; settings that the new one doesn't have are dropped. */
export const withDevice = (task: TimerTask, device: TaskDevice): TimerTask => {
  if (task.device?.productKey === device.productKey) return { ...task, device }
  const names = attributesOf(device).map(({ attr }) => attr)
  return {
    ...task,
    device,
    attrs: Object.fromEntries(Object.entries(task.attrs).filter(([name]) => names.includes(name))),
  }
}

/** Reads a timer from a scene; undefined for a scene that is more than a time and a command to one appliance. */
export function toTask(scene: Partial<AutoSceneBody>, devices: TaskDevice[]): TimerTask | undefined {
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
    storedScene: scene,
  }
}

const customModeCommand = (text: string) => ({
  smart_scenes: 255,
  scene_mode_switch: 255,
  work_mode: 4,
  custom_mode: text,
})

/** The attributes to send to the appliance; undefined while nothing is set. */
function commandOf({ device, attrs }: TimerTask): Attrs | undefined {
  const set = Object.entries(attrs).filter(([, value]) => value !== undefined && value !== null)
  if (!isCustomModeProduct(device)) return set.length ? Object.fromEntries(set) : undefined
  const text = String(attrs.custom_mode ?? '')
    .trim()
    .toUpperCase()
  return text ? customModeCommand(text) : undefined
}

/** Text key for the first missing field; undefined when the timer is complete. */
export function missingField(task: TimerTask) {
  if (!task.device?.productKey || !task.device.sno) return 'PLEASE_SELECT_DEVICE'
  if (!task.name) return '请输入任务名称'
  if (!task.time) return '请选择时间'
  return commandOf(task) ? undefined : '请设置功能'
}

function buildTimingCondition({ time, repeat, storedScene }: TimerTask) {
  const before = storedScene?.conditionTiming?.[0]
  const now: Attrs = toTiming(timerCondition(time!, repeat))
  const isSame = before?.time === now.time && String(before?.repeat ?? '') === String(now.repeat ?? '')
  return isSame && !isPast(before!) ? before : { ...now, id: before?.id ?? null }
}

function buildTimerAction(task: TimerTask): SceneAction {
  const { sno, productKey } = task.device!
  const before = task.storedScene?.actions?.[0]
  const control = before?.controlDevice
  const attrs = JSON.stringify(commandOf(task))
  if (before && control?.groupOrSno === sno && control?.cmds[0].attrs === attrs) return before
  return {
    delay: 0,
    sort: 0,
    type: 'control',
    id: before?.id ?? null,
    controlDevice: {
      id: control?.id ?? null,
      cmds: [{ id: control?.cmds[0].id ?? null, attrs, productKey }],
      remark: '',
      groupOrSno: sno!,
      controlType: 'device',
    },
  }
}

/** The scene to store for a complete timer. */
export const toScene = (task: TimerTask, homeId: number) => ({
  ...task.storedScene,
  actions: [buildTimerAction(task)],
  ...writeConditions([], homeId),
  conditionTiming: [buildTimingCondition(task)],
  name: task.name,
  homeId,
  open: true,
  also: true,
})
