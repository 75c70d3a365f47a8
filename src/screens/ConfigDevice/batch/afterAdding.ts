import type { DeviceRecord } from '@/services/device/types'
import { type RouteName, navigation as root } from '@/services/navigation'
import { modelFor } from '@/services/onboarding/modes'
import { type ConfigQueueItem, hasEnded, isAdded } from '@/services/onboarding/types'
import { isBLE } from '@/services/products/abilities'
import { getItemForPk } from '@/services/products/productService'
import type { RootStores } from '@/stores/registry'

export type Go = (name: RouteName, params?: object) => void

const isPump = ({ productKey }: DeviceRecord) => isBLE(getItemForPk(productKey))

/** An added appliance for the page `DeviceNaming`: without the Wi-Fi's password, which its entry in the list has. */
const toName = ({ mac, productKey, name, did, sno, deviceSourceType }: ConfigQueueItem): DeviceRecord => ({
  mac,
  productKey,
  name,
  did,
  sno,
  deviceSourceType,
  isBind: true,
  isSubscribed: false,
  isOnline: true,
  netStatus: 1,
})

/**
 * Opens the pages that name the added appliances and choose their room. Pumps that were found without choosing a kind
 * first get their product's name, and the home page opens. If nothing was added, the page about a failure opens.
 */
export async function finishAdding(stores: RootStores, go: Go) {
  const { configWifi, connectState } = stores
  const added = connectState.deviceList.filter(isAdded)
  if (!added.length) {
    const failed = connectState.deviceList.find(hasEnded)
    return failed && showFailure(stores, failed, go)
  }
  const devices = added.map(toName)
  if (added.some((item) => item.isFromBleAdd || !isPump(item))) return go('DeviceNaming', { devices })
  configWifi.update({ deviceList: devices })
  await configWifi.saveNames(false)
  root.navigate('Main')
}

/** Opens the page that says why this appliance was not added. In the list it can be selected again. */
export function showFailure({ configWifi, connectState }: RootStores, item: ConfigQueueItem, go: Go) {
  const { productKey, reason, network, isFromBleAdd } = item
  connectState.release(item)
  // The failure page shows the Wi-Fi that the appliance was told to join.
  if (network) configWifi.update({ NETWORKED_SSID: network.wifiSSID, password: network.key })
  const product = getItemForPk(productKey)
  const goBackRouteName = isFromBleAdd ? 'BleAdd' : 'DiscoverDevices'
  const { params } = root.routes().findLast(({ name }) => name === goBackRouteName) ?? {}
  const { retry, resetSsid } = (params ?? {}) as { retry?: number; resetSsid?: number }
  go('ConfigDeviceFail', {
    configModel: product && modelFor(product),
    key: isBLE(product) ? 'BT_ADD' : 'BT_WIFI',
    reason,
    goBackRouteName,
    retry,
    resetSsid,
    hideResetBtn: true,
  })
}
