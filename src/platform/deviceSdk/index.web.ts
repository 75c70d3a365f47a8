import { currentWifi, isInHotspot, onWifi, setHotspots, wifiNetworks } from '../browser/wifi'
import { SimulatedSdk } from './simulated'
import type { DeviceSdk } from './types'

const sdk = new SimulatedSdk(typeof location !== 'undefined' && location.protocol === 'https:')

let isOnline = true
const tellNetwork = () =>
  sdk.call({ method: 'setPhoneNetwork', args: { up: isOnline, wifi: currentWifi() }, done: () => {} })

// The sandbox must know when the phone is offline, which then only reaches appliances over Bluetooth.
for (const event of ['online', 'offline']) {
  globalThis.addEventListener?.(event, () => {
    isOnline = event === 'online'
    tellNetwork()
  })
}

// The sandbox's appliances can join the same networks as the simulated phone, and some open a hotspot of their own.
sdk.call({ method: 'setWifiNetworks', args: { networks: wifiNetworks }, done: () => {} })
sdk.module('RNQenSDKManagerModule').on('HotspotsListener', setHotspots)
onWifi(tellNetwork)

// In an appliance's hotspot there is no Internet: only content of the page itself can be loaded.
const { fetch } = globalThis
globalThis.fetch = (from, options) =>
  isInHotspot() && !/^(blob|data):/.test(from instanceof Request ? from.url : String(from))
    ? Promise.reject(new TypeError('The Wi-Fi has no Internet'))
    : fetch(from, options)

export const deviceSdk: DeviceSdk = sdk
