import type { IProduct } from '@/config/products/types'
import { BTWifiConfigModel } from './bluetoothModes'

export { BleConfigModel, BTWifiConfigModel } from './bluetoothModes'
export { ConfigModel } from './ConfigModel'
export { LanConfigModel, NFCConfigModel, SoftApConfigModel, WaveCastConfigModel } from './networkModes'

type Listeners = Omit<ConstructorParameters<typeof BTWifiConfigModel>[0], 'productConfig'>

/** The mode for an appliance that was found over Bluetooth, even if its product prefers another one. */
export const modelFor = (product: IProduct, listeners?: Listeners) =>
  new BTWifiConfigModel({ productConfig: { ...product, moduleType: [4], gid: '' }, ...listeners })
