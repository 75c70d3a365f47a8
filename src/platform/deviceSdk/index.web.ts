import { currentWifi, isInHotspot, onWifi, setHotspots, wifiNetworks } from '../browser/wifi'
import { SimulatedSdk } from './simulated'
import type { DeviceSdk } from './types'

const sdk = new SimulatedSdk(typeof location !== 'undefined' && location.protocol === 'https:')

let up = true
const tellNetwork = () =>
  sdk.call({ method: 'setPhoneNetwork', args: { up, wifi: currentWifi() }, done: () => {} })

// Without a network the phone still reaches appliances over Bluetooth.
for (const event of ['online', 'offline']) {
  globalThis.addEventListener?.(event, () => {
    up = event === 'online'
    tellNetwork()
  })
}

// Appliances near this phone have the same networks around them, and some open one of their own.
sdk.call({ method: 'setWifiNetworks', args: { networks: wifiNetworks }, done: () => {} })
sdk.module('RNQenSDKManagerModule').on('HotspotsListener', setHotspots)
onWifi(tellNetwork)

// That one has no Internet. What the page itself holds needs none.
const { fetch } = globalThis
globalThis.fetch = (from, options) =>
  isInHotspot() && !/^(blob|data):/.test(from instanceof Request ? from.url : String(from))
    ? Promise.reject(new TypeError('The Wi-Fi has no Internet'))
    : fetch(from, options)

export const deviceSdk: DeviceSdk = sdk
