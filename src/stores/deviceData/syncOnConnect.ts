import { reaction, when } from 'mobx'
import { wait } from '@/config/utils/wait'
import { appLife } from '@/platform/appLife'
import { CapacityState } from '@/services/device/capacity'
import * as sdk from '@/services/sdk/deviceManager'
import type { RootStores } from '../registry'

/** Milliseconds until an appliance is asked again; doubled each time. */
const SHORTEST_PAUSE = 500
const LONGEST_PAUSE = 8000

/**
 * Requests the state of each appliance that has been connected, until it has reported it. A return to the app requests
 * it again, since phones may hold back reports in the background.
 */
export function syncOnConnect({ deviceData, deviceList, quenmarSdk }: RootStores) {
  /** `deviceId` of the appliances whose state is being requested. */
  const requested = new Set<string>()
  const connected = () => {
    // Reports only come through the SDK.
    const states = quenmarSdk.isInit ? [...deviceList.bleCapacityMap, ...deviceList.wifiCapacityMap] : []
    return new Set(states.flatMap(([id, state]) => (state === CapacityState.controllable ? id : [])))
  }
  const isLoading = (deviceId: string) => deviceData.data.get(deviceId)?.loading !== false

  async function requestState(deviceId: string) {
    // The SDK and the cloud are asked in turn. The SDK comes first: a request to a slow cloud delays this one and, in a
    // browser, all others.
    let isDirect = true
    for (let pause = SHORTEST_PAUSE; isLoading(deviceId); pause = Math.min(2 * pause, LONGEST_PAUSE)) {
      const device = deviceList.sdkDeviceList.find((record) => record.deviceId === deviceId)
      if (!device || !connected().has(deviceId)) return
      const { success } = await (isDirect
        ? sdk.getDeviceStatus({ device, type: quenmarSdk.getCurrentConnectType(deviceId) })
        : quenmarSdk.getDeviceStatus({ device }))
      isDirect = !isDirect
      if (success) {
        deviceData.takeAnswer(deviceId)
        await when(() => !isLoading(deviceId), { timeout: pause }).catch(() => {})
      } else await wait(pause)
    }
  }

  function begin(deviceId: string) {
    deviceData.begin(deviceId)
    if (requested.has(deviceId)) return
    requested.add(deviceId)
    void requestState(deviceId).finally(() => requested.delete(deviceId))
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
