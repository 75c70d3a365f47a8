import { reaction, when } from 'mobx'
import { appLife } from '@/platform/appLife'
import { CapacityState } from '@/services/device/capacity'
import * as sdk from '@/services/sdk/deviceManager'
import type { RootStores } from '../registry'

/** Milliseconds that an appliance has to report its state after each request; then it is asked again or given up. */
const PAUSES = [500, 5000, 0]

/**
 * Requests the state of each appliance that has been connected. A return to the app requests it again, since phones may
 * hold back reports in the background.
 */
export function syncOnConnect({ deviceData, deviceList, quenmarSdk }: RootStores) {
  /** The latest connection to each appliance, or return to it, by `deviceId`. Requests for earlier ones stop. */
  const latest = new Map<string, symbol>()
  const connected = () => {
    // Reports only come through the SDK.
    const states = quenmarSdk.isInit ? [...deviceList.bleCapacityMap, ...deviceList.wifiCapacityMap] : []
    return new Set(states.flatMap(([id, state]) => (state === CapacityState.controllable ? id : [])))
  }
  const isLoading = (deviceId: string) => deviceData.data.get(deviceId)?.loading !== false

  async function requestState(deviceId: string) {
    const own = Symbol()
    latest.set(deviceId, own)
    for (const [i, pause] of PAUSES.entries()) {
      const device = deviceList.sdkDeviceList.find((record) => record.deviceId === deviceId)
      if (!device || !connected().has(deviceId)) return
      // The SDK and the cloud are asked in turn. The SDK comes first: a request to a slow cloud delays this one and, in
      // a browser, all others.
      const { success } = await (i % 2
        ? quenmarSdk.getDeviceStatus({ device })
        : sdk.getDeviceStatus({ device, type: quenmarSdk.getCurrentConnectType(deviceId) }))
      if (latest.get(deviceId) !== own) return
      if (success) deviceData.takeAnswer(deviceId)
      await when(() => !isLoading(deviceId), { timeout: pause }).catch(() => {})
      if (latest.get(deviceId) !== own || !isLoading(deviceId)) return
    }
  }

  function begin(deviceId: string) {
    deviceData.begin(deviceId)
    void requestState(deviceId)
  }

  const stopLinks = reaction(
    connected,
    (now, before) => {
      for (const deviceId of now) if (!before?.has(deviceId)) begin(deviceId)
    },
    { fireImmediately: true },
  )
  let wasAway = false
  const stopApp = appLife.onStateChange((state) => {
    if (state === 'background') wasAway = true
    if (state !== 'active' || !wasAway) return
    wasAway = false
    connected().forEach(begin)
  })
  return () => {
    stopLinks()
    stopApp()
  }
}
