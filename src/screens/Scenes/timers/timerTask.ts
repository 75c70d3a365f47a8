import { settings } from '@/config/settings'
import type { AutoScene, SceneAction } from '@/services/rest/scenes'
import { fieldsIn } from '@/services/scenes/fromServer'
import { sceneApiRepeatToRepeatString } from '@/services/scenes/repeat'
import { timerCondition } from '@/services/scenes/timing'
import { toRestCondition } from '@/services/scenes/toServer'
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
  /** Those that the server gave the parts of an existing one, and what else is kept with it. */
  known?: { action?: number; control?: number; command?: number; timing?: number; remark?: string }
}

export interface TimerTaskAttribute {
  attr: string
  type: 'bool' | 'string'
  /** Key of its text. */
  name: string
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
  const { actions, conditionTiming, conditionDeviceReport, conditionEnclosure, conditionWeather } = scene
  const others = [conditionDeviceReport, conditionEnclosure, conditionWeather].some((list) => list?.length)
  const [action] = actions ?? []
  const [timing] = (conditionTiming ?? []) as any[]
  const control = action?.controlDevice
  const isPlain =
    actions?.length === 1 &&
    conditionTiming?.length === 1 &&
    !others &&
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
    known: {
      action: action.id,
      control: control.id,
      command: command.id,
      timing: timing.id,
      remark: scene.remark,
    },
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

/** The scene of a task that lacks nothing. */
export function toScene(task: TimerTask, homeId: number, id?: number) {
  const { name, device, time, repeat, known = {} } = task
  const action: SceneAction = {
    delay: 0,
    sort: 0,
    type: 'control',
    id: known.action,
    controlDevice: {
      id: known.control,
      cmds: [{ id: known.command, attrs: JSON.stringify(commandOf(task)), productKey: device!.productKey }],
      remark: '',
      groupOrSno: device!.sno!,
      controlType: 'device',
    },
  }
  return {
    actions: [action],
    conditionTiming: [toRestCondition({ ...timerCondition(time!, repeat), id: known.timing })],
    conditionEnclosure: [],
    conditionDeviceReport: [],
    conditionWeather: [],
    name: name.trim(),
    ...(known.remark && { remark: known.remark }),
    homeId,
    open: true,
    also: true,
    ...(id && { id }),
  }
}
