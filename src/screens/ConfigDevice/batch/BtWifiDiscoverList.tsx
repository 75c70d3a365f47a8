/*
 * Lists nearby appliances of one family through the shared `useAdding` hook and goes to the
 * failure page when the search finds nothing for a minute.
 */
import { observer } from 'mobx-react'
import { useEffect, useState } from 'react'
import type { ScreenProps } from '@/screens/screenProps'
import type { OnboardingMode } from '@/services/onboarding/types'
import { useStore } from '@/stores/context'
import { NearbyList } from '../discover/NearbyList'
import { type Params, useAdding } from '../discover/useAdding'
import { keysOfFamily } from './keysOfFamily'

const LONGEST_SEARCH = 60_000

/** Finds nearby appliances of the chosen kind. They join the Wi-Fi that was chosen before. */
export default observer(function BtWifiDiscoverList(
  props: ScreenProps<Params & { configModel: OnboardingMode }>,
) {
  const { navigation, route } = props
  const configModel = route.params?.configModel
  const { configWifi } = useStore()
  // Computed once, on the first render, so later changes to the stored Wi-Fi don't reach this
  // page. Without an SSID there is no network at all, rather than one with a blank name.
  const [options] = useState(() => {
    const { NETWORKED_SSID: wifiSSID = '', password: key = '' } = configWifi
    const network = wifiSSID ? { wifiSSID, key, useSpecifiedWifi: true } : undefined
    return { keys: keysOfFamily(configModel), network }
  })
  const adding = useAdding(props, options)

  const isSearching = adding.isFocused && adding.isEnabled && !adding.list.length
  // The first appliance found, a loss of focus or disabling clears the timer; searching again
  // starts a full minute anew.
  useEffect(() => {
    if (!isSearching) return
    const giveUp = () => navigation.navigate('ConfigDeviceFail', { configModel, key: 'BT_WIFI' })
    const timer = setTimeout(giveUp, LONGEST_SEARCH)
    return () => clearTimeout(timer)
  }, [isSearching])

  return <NearbyList adding={adding} />
})
