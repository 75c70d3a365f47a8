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
 * Opens the pages that name the added appliances and choose their room. Pumps that were found without choosing a kind
 * first keep their product's name, and these pages are skipped.
 */
export function continueToNaming(stores: RootStores, go: Go) {
  const { configWifi, connectState } = stores
  const added = connectState.deviceList.filter(isAdded)
  const isPump = ({ productKey }: DeviceRecord) => isBLE(getItemForPk(productKey))
  if (listPage()?.name !== 'BleAdd' && added.every(isPump)) return finishAdding(stores, added)
  configWifi.clearData()
  configWifi.addDevice(added)
  go('DeviceNaming')
}

/** Removes these added appliances from the list. Returns to the list if others were picked, else to the home page. */
export function finishAdding({ connectState }: RootStores, placed: DeviceRecord[]) {
  connectState.removePlaced(placed)
  const isLeft = connectState.deviceList.some(({ configState }) => configState !== ConfigState.Idle)
  root.navigate((isLeft && listPage()?.name) || 'Main')
}

/** Opens the page that says why this appliance was not added; it stays in the list. */
export function showFailure({ configWifi }: RootStores, item: ConfigQueueItem, go: Go) {
  const { productKey, reason, network } = item
  // The failure page shows the Wi-Fi that the appliance was told to join.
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
