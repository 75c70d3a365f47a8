import { reaction } from 'mobx'
import { Platform } from 'react-native'
import { isLoggedIn } from '@/config/globals'
import type { DeviceRecord } from '@/services/device/types'
import { PermissionUtil } from '@/services/permissions/PermissionUtil'
import { supportBleControl } from '@/services/products/abilities'
import { stores } from '@/stores/registry'

async function askOnce() {
  const status = await PermissionUtil.getBlePermissionStatus()
  if (status === 'denied' && !(await PermissionUtil.BlePermissionHasRequest()))
    await PermissionUtil.hasBlePermission()
}

/** Waits for the first device that is controlled over Bluetooth; returns the function that ends the wait. */
const untilBluetoothDevice = (found: () => void) =>
  reaction(
    () => stores.deviceList.data.map(({ productKey }: DeviceRecord) => productKey),
    (productKeys, _, self) => {
      if (!supportBleControl(productKeys)) return
      self.dispose()
      found()
    },
    { fireImmediately: true },
  )

/**
 * Asks a logged-in user for the Bluetooth permission as soon as an appliance needs it, and never a second time. Only
 * Android needs this.
 */
export function watchBluetoothPermission() {
  if (Platform.OS !== 'android') return () => {}
  let stopDevices = () => {}
  const stopToken = reaction(
    isLoggedIn,
    (loggedIn) => {
      stopDevices()
      if (loggedIn) stopDevices = untilBluetoothDevice(() => void askOnce().catch(console.warn))
    },
    { fireImmediately: true },
  )
  return () => {
    stopToken()
    stopDevices()
  }
}
