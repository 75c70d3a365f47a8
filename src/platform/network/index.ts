/*
 * Translates NetInfo's states into the app's own and gets everything about Wi-Fi from a separate
 * native module. Where that module is absent, the name is undefined and `onWifi` never reports.
 */
import NetInfo, { type NetInfoState } from '@react-native-community/netinfo'
import { phoneRadio } from '../../../modules/phone-radio'
import type { Network, NetworkState } from './types'

// By default NetInfo also checks the connection by requests to a foreign server.
NetInfo.configure({ reachabilityShouldRun: () => false })

/**
 * Types beyond these, such as "ethernet" or "vpn", become "other".
 */
const TYPES = ['wifi', 'cellular', 'none', 'unknown'] as const

const stateOf = ({ isConnected, type }: NetInfoState): NetworkState => ({
  connected: isConnected === true,
  type: TYPES.find((name) => name === type) ?? 'other',
})

export const network: Network = {
  fetch: async () => stateOf(await NetInfo.fetch()),
  onChange: (listener) => NetInfo.addEventListener((state) => listener(stateOf(state))),
  wifiName: async () => (await phoneRadio?.wifiName()) ?? undefined,
  onWifi(listener) {
    const subscription = phoneRadio?.addListener('wifi', listener)
    return () => subscription?.remove()
  },
}
