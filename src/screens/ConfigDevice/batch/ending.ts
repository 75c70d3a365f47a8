import type { DeviceRecord } from '@/services/device/types'
import { type RouteName, navigation as root } from '@/services/navigation'
import { modelFor } from '@/services/onboarding/modes'
import { type ConfigQueueItem, ConfigState, isAdded } from '@/services/onboarding/types'
import { isBLE } from '@/services/products/abilities'
import { getItemForPk } from '@/services/products/productService'
import type { RootStores } from '@/stores/registry'

export type Go = (name: RouteName, params?: object) => void

const LISTS = ['DiscoverDevices', 'DiscoverDevice', 'BtWifiDiscoverList', 'BleAdd']

/** The page on which the appliance was picked. */
const listPage = () =>
  root.routes().findLast(({ name }) => LISTS.includes(name)) as
    | { name: RouteName; params?: { resetSsid?: number } }
    | undefined

/**
 * Leads on to names and a room for all that was added. Pumps that the phone has found by itself go by their product's
 * name, and nobody is asked.
 */
export function leadOn(stores: RootStores, go: Go) {
  const { configWifi, connectState } = stores
  const added = connectState.deviceList.filter(isAdded)
  const isPump = ({ productKey }: DeviceRecord) => isBLE(getItemForPk(productKey))
  if (listPage()?.name !== 'BleAdd' && added.every(isPump)) return endWith(stores, added)
  configWifi.clearData()
  configWifi.addDevice(added)
  go('DeviceNaming')
}

/** These are done with. Whoever has picked others, too, comes back to them; everybody else goes home. */
export function endWith({ connectState }: RootStores, placed: DeviceRecord[]) {
  connectState.removePlaced(placed)
  const isLeft = connectState.deviceList.some(({ configState }) => configState !== ConfigState.Idle)
  root.navigate((isLeft && listPage()?.name) || 'Main')
}

/** Leads on to why this one was not added; it stays in the list. */
export function showFailure({ configWifi }: RootStores, item: ConfigQueueItem, go: Go) {
  const { productKey, reason, network } = item
  // The page shows which network it was told to join.
  if (network) configWifi.update({ NETWORKED_SSID: network.wifiSSID, password: network.key })
  const product = getItemForPk(productKey)
  const { name, params } = listPage() ?? {}
  go('ConfigDeviceFail', {
    configModel: product && modelFor(product),
    key: isBLE(product) ? 'BT_ADD' : 'BT_WIFI',
    reason,
    goBackRouteName: name ?? 'DiscoverDevices',
    resetSsid: params?.resetSsid,
    hideResetBtn: true,
  })
}
