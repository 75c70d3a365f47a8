import type { AutoScene, ManualScene } from '@/services/rest/scenes'

/** A scene as the lists show it. */
export interface SceneListItem extends Omit<ManualScene, 'remark'> {
  /** Read from its JSON text, or that text when it is none. */
  remark: any
  /** Name of an icon. */
  icon?: string
  open?: boolean
  /** The whole record of an automatic scene. */
  detail?: Partial<AutoScene>
  /** The phone's voice assistant knows it. */
  inShortcut?: boolean
}

/** One condition of the scene that is being edited. Further fields depend on `type`. */
export interface SceneCondition {
  type: 'COMPLETE_MANUALLY' | 'TIMER' | 'FENCE' | 'WEATHER' | 'DEVICE_REPORT'
  id?: number
  [field: string]: any
}

/** One step of the scene that is being edited. Further fields depend on `type`. */
export interface SceneResult {
  type: 'COMPLETE_MANUALLY' | 'NOTICE' | 'DELAY' | 'DEVICE_CTRL'
  /** Tells rows of a list apart. */
  uniqueKey: string
  id?: number
  /** Seconds. */
  delay?: number
  [field: string]: any
}

/** The scene that is being edited. */
export interface SceneRecord {
  /** Absent until it is saved. */
  id?: number
  name: string
  icon: string
  scenesType: 'MANUAL' | 'AUTO' | ''
  conditions: SceneCondition[]
  results: SceneResult[]
  /** Whether the home's first page shows it. */
  collection: number | boolean
  /** Whether all conditions must hold at once. */
  also: boolean
  open: boolean
  hasChange?: boolean
}

export const newScene = (): SceneRecord => ({
  icon: 'huijia',
  name: '',
  scenesType: '',
  results: [],
  conditions: [],
  collection: false,
  also: false,
  open: true,
})
