import type { SceneTaskType } from '@/config/products/types'
import type { ManualSceneBody, SceneAction } from '@/services/rest/scenes'

/** A scene as the lists show it. */
export interface SceneListItem extends Omit<ManualSceneBody, 'remark'> {
  /** The parsed JSON text, or the text itself if it is no JSON. */
  remark: any
  /** Name of an icon. */
  icon?: string
  open?: boolean
  /** The phone's voice assistant knows it. */
  inShortcut?: boolean
}

/** The kind of value that a task of an appliance carries. */
export type DataType = NonNullable<SceneTaskType['dataType']>

/** Values of data points, by the points' names. */
export type Attrs = Record<string, any>

// --- When a scene starts

interface InScene {
  /** The server's id, once the condition has been saved. */
  id?: number
  /** The condition as the server sent it: if nobody edits it, it is sent back like that. */
  kept?: Record<string, any>
  /** Number of pages that the user has opened to set the condition, for the usage statistics. */
  path?: number
}

interface ManualCondition extends InScene {
  type: 'COMPLETE_MANUALLY'
}

export interface TimeOfDay {
  hour: number
  min: number
}

export interface TimerCondition extends InScene {
  type: 'TIMER'
  /** In the phone's time. */
  time: TimeOfDay
  /** Indices of `REPEAT_TYPES`, joined by commas; "-1", '' or undefined for a scene that starts once. */
  repeat?: string
  /** "YYYY-MM-DD" for a scene that starts once. */
  date?: string
}

export interface FenceCondition extends InScene {
  type: 'FENCE'
  latitude: number
  longitude: number
  radius: number
  /** "enter" or "leave" */
  status: string
}

export interface WeatherCondition extends InScene {
  type: 'WEATHER'
  /** Temperature, humidity, PM2.5, sunrise or sunset. The last two aren't compared with a value. */
  left: 'tmp' | 'hum' | 'pm25' | 'sr' | 'ss'
  opt: string
  right: number | string
  cityName?: string
  latitude: number
  longitude: number
}

/** One comparison with a data point. */
export interface Comparison {
  left: string
  opt: string
  right: unknown
}

export interface ReportCondition extends InScene {
  type: 'DEVICE_REPORT'
  sno: string
  productKey: string
  /** Name of the task. */
  label?: string
  dataType?: DataType
  attrsType: 'normal' | 'alert'
  /** One data point and its value; missing if `attrsType` is "alert". */
  attrs?: Attrs
  /** Each chosen alert or fault in a list of its own. */
  alertAttrs?: Comparison[][]
  opt: string
}

/** `npm test -- types lint unit` names all that a new kind needs; `isMet` in sandbox/sceneRuns.ts simulates it. */
export type SceneCondition =
  ManualCondition | TimerCondition | FenceCondition | WeatherCondition | ReportCondition

// --- What it does

interface Step {
  /** Tells rows of a list apart; the store gives a new step its own. */
  uniqueKey: string
  /** The step as the server sent it: if nobody edits it, it is sent back like that. */
  kept?: SceneAction
  /** Seconds of a pause. */
  delay?: number
}

export interface ManualSceneResult extends Step {
  type: 'COMPLETE_MANUALLY'
  manualSceneId: number
}

export interface NoticeResult extends Step {
  type: 'NOTICE'
  /** `targets` are mobile numbers, joined by commas. */
  notice: { noticeType: 'notice' | 'sms' | 'tel'; targets?: string; remark?: string }
}

interface DelayResult extends Step {
  type: 'DELAY'
  delay: number
}

export interface DeviceResult extends Step {
  type: 'DEVICE_CTRL'
  /** The device's serial number or the group's id. */
  sno: string
  productKey: string
  attrs: Attrs
  /** Name of the task. */
  label?: string
  dataType?: DataType
  isGroup?: boolean
}

/** A step that only another release of the app knows. */
interface OtherResult extends Step {
  type: 'OTHER'
}

export type SceneResult = ManualSceneResult | NoticeResult | DelayResult | DeviceResult | OtherResult
type WithoutKey<T> = T extends Step ? Omit<T, 'uniqueKey'> : never
/** A step that isn't in the store yet. */
export type NewSceneResult = WithoutKey<SceneResult>

/** The scene that is being edited. */
export interface SceneRecord {
  /** Absent until it is saved. */
  id?: number
  name: string
  icon: string
  scenesType: 'MANUAL' | 'AUTO' | ''
  conditions: SceneCondition[]
  results: SceneResult[]
  /** Whether the home page shows the scene; undefined until the user has chosen. */
  collection?: boolean
  /** Whether all conditions must hold at once. */
  also: boolean
  open: boolean
  hasChange?: boolean
  /** The scene as the server sent it: fields that can't be edited are sent back as they were. */
  kept?: ManualSceneBody
}

export const newScene = (): SceneRecord => ({
  icon: 'huijia',
  name: '',
  scenesType: '',
  results: [],
  conditions: [],
  also: false,
  open: true,
})

/** A device or device group of the current home, as the editor of scenes lists it. */
export interface SceneDeviceEntry {
  did?: string
  /** The serial number, or the group's id. */
  sno: string
  title: string
  roomName: string
  mac?: string
  productKey: string
  icon: { uri?: string }
  isGroup?: true
}
