import type { ManualScene, SceneAction } from '@/services/rest/scenes'

/** A scene as the lists show it. */
export interface SceneListItem extends Omit<ManualScene, 'remark'> {
  /** Read from its JSON text, or that text when it is none. */
  remark: any
  /** Name of an icon. */
  icon?: string
  open?: boolean
  /** The phone's voice assistant knows it. */
  inShortcut?: boolean
}

/** The kind of value that a task of an appliance carries. */
export type DataType = 'Boolean' | 'Number' | 'Enumeration' | 'Option' | 'Multiple'

/** Data points by name. */
export type Attrs = Record<string, any>

// --- When a scene starts

interface InScene {
  /** The server's, for what has been saved before. */
  id?: number
  /** As the server has it: what nobody has changed goes back as it came. */
  kept?: Record<string, any>
  /** How many pages somebody passed to set it. */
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
  /** Places in `REPEAT_TYPES` joined by commas; "-1", '' or nothing for one that starts once. */
  repeat?: string
  /** "YYYY-MM-DD" of one that starts once. */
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
  /** Sunrise and sunset are compared with nothing. */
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
  /** One data point and its value, unless it is about alerts. */
  attrs?: Attrs
  /** Each chosen alert or fault in a list of its own. */
  alertAttrs?: Comparison[][]
  opt: string
}

export type SceneCondition =
  ManualCondition | TimerCondition | FenceCondition | WeatherCondition | ReportCondition

// --- What it does

interface Step {
  /** Tells rows of a list apart; the store gives a new step its own. */
  uniqueKey: string
  /** As the server has it: what nobody has changed goes back as it came. */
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

/** What another release of the app may know. */
interface OtherResult extends Step {
  type: 'OTHER'
}

export type SceneResult = ManualSceneResult | NoticeResult | DelayResult | DeviceResult | OtherResult
type WithoutKey<T> = T extends Step ? Omit<T, 'uniqueKey'> : never
/** A step that the store hasn't got yet. */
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
  /** Whether the home's first page is to show it, once somebody has chosen. */
  collection?: boolean
  /** Whether all conditions must hold at once. */
  also: boolean
  open: boolean
  hasChange?: boolean
  /** As the server has it: whatever can't be edited goes back as it came. */
  kept?: ManualScene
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

/** A device or a device group of the current home, as a scene can take it. */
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
