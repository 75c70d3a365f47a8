import { wifiNetworks } from '../network/browserWifi'
import { SimulatedSdk } from './simulated'
import type { DeviceSdk } from './types'

const sdk = new SimulatedSdk(typeof location !== 'undefined' && location.protocol === 'https:')

// Without a network the phone still reaches appliances over Bluetooth.
for (const event of ['online', 'offline']) {
  globalThis.addEventListener?.(event, () =>
    sdk.call({ method: 'setPhoneNetwork', args: { up: event === 'online' }, done: () => {} }),
  )
}

// Appliances near this phone have the same networks around them.
sdk.call({ method: 'setWifiNetworks', args: { networks: wifiNetworks }, done: () => {} })

export const deviceSdk: DeviceSdk = sdk
