import { reaction } from 'mobx'
import { CapacityState } from '@/services/device/capacity'
import { getDeviceId } from '@/services/device/identity'
import type { RootStores } from '@/stores/registry'

const MIN_INTERVAL = 1000

/**
 * Connects the home's devices over Bluetooth as they come into reach, unless the cloud reaches them. Works only while
 * the home is in front; returns the function that ends it.
 */
export const autoConnectBleDevices = ({ homes, deviceList }: RootStores, isInFront: () => boolean) =>
  reaction(
    () => [homes.homeDevices, deviceList.sdkBleDevices] as const,
    ([devices, seen]) => {
      if (!isInFront()) return
      for (const device of devices) {
        const found = seen.find(
          ({ mac, productKey }) => mac === device.mac && productKey === device.productKey,
        )
        if (!found) continue
        const id = getDeviceId(device)
        const ble = deviceList.bleCapacityMap.get(id)
        const isWaiting = Boolean(ble) && ble !== CapacityState.controllable
        if (isWaiting && !deviceList.wifiCapacityMap.get(id)) void deviceList.connectBleDevice(found, false)
      }
    },
    { delay: MIN_INTERVAL },
  )
