import { wait } from '@/config/utils/wait'
import type { DeviceRecord } from '@/services/device/types'
import { type RouteName, navigation as root } from '@/services/navigation'
import { modelFor } from '@/services/onboarding/modes'
import { type ConfigQueueItem, ConfigState, isAdded } from '@/services/onboarding/types'
import { isBLE } from '@/services/products/abilities'
import { getItemForPk } from '@/services/products/productService'
import type { RootStores } from '@/stores/registry'

export type Go = (name: RouteName, params?: object) => void

/** The servers hold up nobody for longer. */
export const LONGEST_WAIT = 3000
const LISTS = ['DiscoverDevices', 'DiscoverDevice']

/** Leads on to names and a room for all that was added. Pumps go by their product's name, and nobody is asked. */
export async function leadOn(stores: RootStores, go: Go) {
  const { configWifi, connectState } = stores
  const added = connectState.deviceList.filter(isAdded)
  if (added.every(({ productKey }) => isBLE(getItemForPk(productKey)))) {
    await Promise.race([nameAll(stores, added), wait(LONGEST_WAIT)])
    return endWith(stores, added)
  }
  configWifi.update({ deviceList: added })
  go('DeviceNaming')
}

async function nameAll({ deviceList, homes }: RootStores, added: ConfigQueueItem[]) {
  await Promise.allSettled(
    added.map((device) => deviceList.renameDevice({ device, name: device.name, showTip: false })),
  )
  await Promise.allSettled([homes.initUserHomeInfo(), deviceList.getDeviceList(true)])
}

/** These are done with. Whoever has picked others, too, comes back to them; everybody else goes home. */
export function endWith({ connectState }: RootStores, placed: DeviceRecord[]) {
  connectState.removePlaced(placed)
  const isLeft = connectState.deviceList.some(({ configState }) => configState !== ConfigState.Idle)
  const list = root.routes().findLast(({ name }) => LISTS.includes(name))
  root.navigate(isLeft && list ? (list.name as RouteName) : 'Main')
}

/** Leads on to why this one was not added; it stays in the list. `back` tells the page how to get there. */
export function showFailure({ productKey, reason }: ConfigQueueItem, go: Go, back: object) {
  const product = getItemForPk(productKey)
  go('ConfigDeviceFail', {
    configModel: product && modelFor(product),
    key: 'BT_WIFI',
    reason,
    goBackRouteName: 'DiscoverDevices',
    hideResetBtn: true,
    ...back,
  })
}
