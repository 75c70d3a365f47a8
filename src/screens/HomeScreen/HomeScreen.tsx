import { useFocusEffect } from '@react-navigation/native'
import { useCallback, useEffect, useState } from 'react'
import { View } from 'react-native'
import { PageBackgroundLayer } from '@/components/frames/PageBackgroundLayer'
import { useUnmountedRef } from '@/components/hooks/useUnmountedRef'
import { AfterFrame } from '@/components/loading/AfterFrame'
import { isLoggedIn } from '@/config/globals'
import { getSceneSupport, getSupportWeather } from '@/config/templateAccess'
import { systemBars } from '@/platform/systemBars'
import { HomeHeader } from '@/screens/HomeScreen/header/HomeHeader'
import { HomeWeatherHeader } from '@/screens/HomeScreen/header/HomeWeatherHeader'
import { DeviceShareConfirmDialog } from '@/screens/HomeScreen/popups/DeviceShareConfirmDialog'
import { useHomePopups } from '@/screens/HomeScreen/popups/HomePopups'
import { askConsentAgain } from '@/services/account/consent'
import type { HomeLink, OfferedDevice } from '@/services/homeLinks'
import { navigation } from '@/services/navigation'
import { useStore } from '@/stores/context'
import type { RootStores } from '@/stores/registry'
import { DarkStatusBar } from '@/theme/DarkStatusBar'
import { EmptyHomeView } from './EmptyHomeView'
import { HomeDeviceArea } from './HomeDeviceArea'
import { HomeWork } from './HomeWork'
import { useHomeValue } from './useHomeValue'

const anyDevice = {
  read: ({ homes, deviceList }: RootStores) =>
    homes.homeDevices.length + homes.homeGroups.length + deviceList.sharedDevice.length > 0,
  isSame: Object.is,
  delay: 300,
}

/** The first tab: the current home with its devices. */
export default function HomeScreen() {
  const stores = useStore()
  const hasDevice = useHomeValue(anyDevice)
  const [offer, setOffer] = useState<OfferedDevice>()
  const { check: checkPopups, popups } = useHomePopups()

  const isGone = useUnmountedRef()
  const loadHome = useCallback(async () => {
    const { success } = await stores.homes.initUserHomeInfo()
    if (success && !isGone.current && getSceneSupport()) void stores.scenes.query()
  }, [stores])
  /** Reloads all that the home shows; resolves once the devices have loaded. */
  const refresh = useCallback(async () => {
    const { quenmarSdk, deviceList } = stores
    void loadHome()
    // The devices come from the SDK, whose start may have failed.
    if (!quenmarSdk.isInit) await quenmarSdk.initWithCurrentLanguage()
    await deviceList.getDeviceList()
  }, [stores, loadHome])
  const onLink = (link: HomeLink) => {
    if ('page' in link) navigation.navigate(link.page)
    else setOffer(link.offer)
  }

  const [work] = useState(() => new HomeWork({ stores, loadHome, checkPopups, onLink }))
  useEffect(() => work.start(), [work])
  useFocusEffect(
    useCallback(() => {
      void work.focus()
      systemBars.setNavigationBarColor('#FFFFFF')
      DarkStatusBar.setBarStyle('dark-content')
      // Without an account people can look around before they accept the terms: the log-in page asks again.
      if (isLoggedIn()) askConsentAgain()
      return work.blur
    }, [work]),
  )

  return (
    <View style={{ flex: 1 }}>
      <PageBackgroundLayer />
      <HomeHeader />
      {getSupportWeather() && <HomeWeatherHeader />}
      {hasDevice ? <HomeDeviceArea onRefresh={refresh} /> : <EmptyHomeView onRefresh={refresh} />}
      <AfterFrame>
        <DeviceShareConfirmDialog offer={offer} onClose={() => setOffer(undefined)} />
        {/* Other popups wait until the link's offer is answered. */}
        {!offer && popups}
      </AfterFrame>
    </View>
  )
}

/** The first page: its error page offers a restart instead of a way back. */
HomeScreen.pageCanGoBack = () => false
