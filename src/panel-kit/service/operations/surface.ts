import { CapacityState } from '@/services/device/capacity'
import { getDeviceId } from '@/services/device/identity'
import type { PumpIslandSession } from '@/services/pump/surface'
import type { Panel } from './index'

/** Updates the pump controls outside the app, such as Android's floating window. */
export const surface = ({ service, stores }: Panel) => ({
  /** Without a patch the controls disappear. */
  updatePumpIslandSession(patch?: Partial<PumpIslandSession> | null) {
    if (!patch) return stores.pumpSurface.clearPumpIslandSession()
    const device = service._device
    const ownId = getDeviceId(device)
    const { mac, productKey, connectType = 'MQTT' } = patch
    const deviceId = mac && productKey ? mac.toUpperCase() + productKey : patch.deviceId || ownId
    const { bleCapacityMap, wifiCapacityMap } = stores.deviceList
    stores.pumpSurface.updatePumpIslandSession({
      ...patch,
      deviceId,
      // A panel for several pumps may report another pump than `device`.
      sdkDeviceId: patch.sdkDeviceId || (deviceId === ownId && device.id) || deviceId,
      connectType:
        bleCapacityMap.get(deviceId) === CapacityState.controllable
          ? 'BLE'
          : wifiCapacityMap.get(deviceId) === CapacityState.controllable
            ? 'MQTT'
            : connectType,
    })
  },
  clearPumpIslandSession: () => stores.pumpSurface.clearPumpIslandSession(),
  getCurrentPumpIslandSession: () => stores.pumpSurface.getCurrentPumpIslandSession(),
  onPumpIslandAppStateChange: (state: string) => stores.pumpSurface.onAppStateChangeForPumpIsland(state),
})
