import type { IProduct } from '@/config/products/types'
import type { DeviceIdentity } from '../device/types'

interface Condition {
  opt?: string
  value?: unknown
}

interface Face {
  conditions?: Condition[]
  /** Text key of the product, or "{value}". */
  text?: string
  image?: string
  formatTitle?: { type?: string }
}

export interface WidgetItem {
  id: string | number
  /** The item's name, as a text key of the product. */
  editName?: string
  sort?: number
  [field: string]: any
}

/** A switch of an appliance on a widget. */
export interface ControlItem extends WidgetItem {
  attrsIcon?: string
}

/** A value of an appliance on a widget. */
export interface StateItem extends WidgetItem {
  /** Name of the data point. */
  attrs?: string
  type?: string
  title?: { text?: string }
  content?: Face[]
}

interface DeviceEntry extends DeviceIdentity, Pick<IProduct, 'icon' | 'offlineIcon' | 'language'> {
  did?: string
  /** Name of the appliance; only in lists that the user has edited. */
  name?: string
}

export interface ControlWidgetRecord extends DeviceEntry {
  config: ControlItem[]
}

export type StateWidgetRecord = DeviceEntry & StateItem

export interface SceneWidgetRecord {
  id: number
  name?: string
  homeId?: number
  homeName?: string
  icon?: string
}
