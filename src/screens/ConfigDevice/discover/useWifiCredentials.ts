/*
 * Holds the Wi-Fi for new appliances and renews it when the phone's network changes. It starts
 * listening once a Wi-Fi is confirmed or was passed in as `chosen`; `forget` ends that. Each event
 * looks up name and password, and if either is unknown the credentials become undefined.
 */
import { useEffect, useState } from 'react'
import { network } from '@/platform/network'
import type { NetworkState } from '@/platform/network/types'
import type { WifiCredentials } from '@/services/onboarding/types'
import { getSSIDPassword } from '@/services/wifiPasswords'
import { wifiName } from '../wifi/WifiWatch'

/** The phone's present Wi-Fi, when its password is known. */
async function knownWifi({ type }: NetworkState): Promise<WifiCredentials | undefined> {
  const wifiSSID = type === 'wifi' && (await wifiName())
  const key = wifiSSID && (await getSSIDPassword(wifiSSID))
  return wifiSSID && key ? { wifiSSID, key } : undefined
}

/**
 * The Wi-Fi that new appliances get. Once somebody has confirmed one, it follows the phone from network to network
 * while `isFollowing`.
 */
export function useWifiCredentials(isFollowing: boolean, chosen?: WifiCredentials) {
  const [credentials, setCredentials] = useState(chosen)
  const [isConfirmed, setConfirmed] = useState(!!chosen)

  // Relies on `isConfirmed`, not on the credentials: after an unknown network they are gone, but
  // come back with the next known one.
  const isDue = isFollowing && isConfirmed && !credentials?.useSpecifiedWifi
  useEffect(() => {
    if (!isDue) return
    let latest = 0
    const update = async (state: NetworkState) => {
      latest += 1
      const own = latest
      const now = await knownWifi(state)
      if (own !== latest) return
      // Keeps the held object when nothing has changed, which spares a render and lets callers
      // compare credentials by identity.
      setCredentials((held) => (held?.wifiSSID === now?.wifiSSID && held?.key === now?.key ? held : now))
    }
    const stops = [
      network.onChange((state) => void update(state)),
      network.onWifi(() => void network.fetch().then(update)),
    ]
    return () => {
      // NaN equals nothing, so lookups that are still running can't change the state any more.
      latest = Number.NaN
      for (const stop of stops) stop()
    }
  }, [isDue])

  return {
    credentials,
    isConfirmed,
    confirm(given: WifiCredentials) {
      setCredentials(given)
      setConfirmed(true)
    },
    forget() {
      setCredentials(undefined)
      setConfirmed(false)
    },
  }
}
