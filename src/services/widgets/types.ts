import type { IProduct } from '@/config/products/types'
import type { DeviceIdentity } from '../device/types'

interface Condition {
  opt?: string
  value?: unknown
}

interface Face {
  conditions?: Condition[]
  /** Key of a text of the product, or "{value}". */
  text?: string
  image?: string
  formatTitle?: { type?: string }
}

export interface WidgetItem {
  id: string | number
  /** Key of its name among the product's texts. */
  editName?: string
  sort?: number
  [field: string]: any
}

/** Something of an appliance that a widget switches. */
export interface ControlItem extends WidgetItem {
  attrsIcon?: string
}

/** Something of an appliance that a widget shows. */
export interface StateItem extends WidgetItem {
  /** Name of the data point. */
  attrs?: string
  type?: string
  title?: { text?: string }
  content?: Face[]
}

interface DeviceEntry extends DeviceIdentity, Pick<IProduct, 'icon' | 'offlineIcon' | 'language'> {
  did?: string
  /** The appliance's, in lists that somebody has chosen. */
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
