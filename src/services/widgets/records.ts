import type { IProduct } from '@/config/products/types'
import { getHomeName } from '@/services/homes/names'
import type { DeviceRecord } from '../device/types'
import type {
  ControlItem,
  ControlWidgetRecord,
  SceneWidgetRecord,
  StateItem,
  StateWidgetRecord,
} from './types'

interface Home {
  id: number
  name?: string
}

interface Scene {
  id: number
  name?: string
  homeId?: number
  icon?: string
}

const entryOf = ({ did, mac, productKey }: DeviceRecord, product: IProduct | undefined) => ({
  did,
  mac,
  productKey,
  icon: product?.icon,
  offlineIcon: product?.offlineIcon,
  language: product?.language,
})

export const controlRecord = (
  device: DeviceRecord,
  product: IProduct | undefined,
  config: ControlItem[],
): ControlWidgetRecord => ({ ...entryOf(device, product), config })

/** An icon of the item's own comes before the product's. */
export const stateRecord = (
  device: DeviceRecord,
  product: IProduct | undefined,
  item: StateItem,
): StateWidgetRecord => ({ ...entryOf(device, product), ...item })

/** Of the scenes whose home is known. */
export const sceneRecords = (scenes: Scene[], homes: Home[]): SceneWidgetRecord[] =>
  scenes.flatMap(({ id, name, homeId, icon }) => {
    const home = homes.find((one) => one.id === homeId)
    return home ? { id, name, homeId, homeName: getHomeName(home), icon } : []
  })
