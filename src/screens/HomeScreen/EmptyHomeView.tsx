/*
 * Draws the home tab when there is no device to list. `useLoadingState` decides from the homes
 * store and a timer whether the page shows placeholder cards, an offer to retry, or the card for
 * an empty home. That card holds a log-in button for guests and an add button for others, whose
 * tap runs the guard that `AddDeviceAlerts` draws for.
 */
import { observer } from 'mobx-react'
import { useEffect, useState } from 'react'
import { ScrollView, TouchableOpacity } from 'react-native'
import { LoginPromptButton } from '@/components/buttons/LoginPromptButton'
import { PullToRefresh } from '@/components/loading/PullToRefresh'
import { Picture } from '@/components/pictures/Picture'
import { isLoggedIn } from '@/config/globals'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import { wait } from '@/config/utils/wait'
import { DevicesPlaceholder } from '@/screens/HomeScreen/cards/DevicesPlaceholder'
import { PictureCard } from '@/screens/HomeScreen/cards/PictureCard'
import { ExploreSection } from '@/screens/HomeScreen/shortcuts/ExploreSection'
import { FeedingShortcutsCard } from '@/screens/HomeScreen/shortcuts/FeedingShortcutsCard'
import { HomeBannerCarousel } from '@/screens/HomeScreen/shortcuts/HomeBannerCarousel'
import { SectionTitle } from '@/screens/HomeScreen/shortcuts/SectionTitle'
import { useStore } from '@/stores/context'
import { QStyleSheet } from '@/theme/kit'
import { tavemiTheme } from '@/theme/palettes'
import { spacing } from '@/theme/spacing'
import { AddDeviceAlerts, useAddDeviceGuard } from './AddDeviceGuard'

/**
 * Milliseconds until loading without an answer counts as failed.
 */
const LONGEST_WAIT = 12_000
/**
 * Milliseconds after which the pull spinner goes away even if the refresh is still running.
 */
const LONGEST_REFRESH = 4000

/** Whether the home's devices are known ("ready"): only then the page may say that there are none. */
function useLoadingState() {
  // The store is read while the calling component renders, so that component must be an observer,
  // or it won't follow changes.
  const { homes } = useStore()
  const { answered } = homes
  // With homes loaded, devices are missing if a room of the current home lists some, because this
  // view is shown while the device list has none. Rooms with 0 and 2 devices give true; no rooms
  // at all give false. Without homes, everything but a true `answered` counts as missing, both
  // undefined and false.
  const isMissing = homes.data.length
    ? Boolean(homes.curHome.rooms?.some(({ devices }) => devices.length))
    : answered !== true
  const [isLate, setLate] = useState(false)
  useEffect(() => {
    // A change of `answered` or `isMissing` starts a fresh wait, so lateness from the previous one
    // must not carry over.
    setLate(false)
    if (!isMissing) return
    const timer = setTimeout(() => setLate(true), LONGEST_WAIT)
    return () => clearTimeout(timer)
  }, [isMissing, answered])
  // Guests have nothing to wait for and go straight to the card with the log-in button.
  if (!isLoggedIn() || !isMissing) return 'ready'
  // A false `answered` fails at once, without waiting for the timer; undefined stays 'loading'
  // until `isLate` is set.
  return answered === false || isLate ? 'failed' : 'loading'
}

/** The home tab without devices: while they load, or when the user has none yet. */
export const EmptyHomeView = observer(function EmptyHomeView(props: { onRefresh: () => Promise<unknown> }) {
  const { onRefresh } = props
  const styles = sheet.useDynamicStyle()
  // The guard belongs to this component, so `AddDeviceAlerts` is rendered below in every state,
  // not just beside the add button.
  const guard = useAddDeviceGuard('HomeMiddle')
  const state = useLoadingState()
  const [refreshing, setRefreshing] = useState(false)
  const refresh = async () => {
    setRefreshing(true)
    // The race only ends the spinner. A slower refresh goes on in the background, and its result
    // still reaches the page through the stores.
    await Promise.race([onRefresh(), wait(LONGEST_REFRESH)])
    setRefreshing(false)
  }
  return (
    <ScrollView
      refreshControl={<PullToRefresh refreshing={refreshing} onRefresh={refresh} />}
      contentContainerStyle={styles.page}
    >
      <HomeBannerCarousel style={styles.banner} />
      <SectionTitle>{translate('HOME_EMPTY_DEVICE_HEADING')}</SectionTitle>
      {state !== 'ready' && <DevicesPlaceholder hasFailed={state === 'failed'} onRetry={onRefresh} />}
      {state === 'ready' && (
        <PictureCard
          picture={require('@/assets/images/scenes/empty_home.png')}
          title={translate('HOME_EMPTY_DEVICE_TITLE')}
          subtitle={translate('HOME_EMPTY_DEVICE_SUBTITLE')}
        >
          {!isLoggedIn() ? (
            <LoginPromptButton />
          ) : (
            <TouchableOpacity
              {...testID('ADD_DEVICE_BUTTON')}
              accessibilityRole="button"
              aria-label={translate('ADD_DEVICE')}
              activeOpacity={0.8}
              style={styles.add}
              onPress={guard.run}
            >
              <Picture source={require('@/assets/images/home/home_icon_add.png')} style={styles.plus} />
            </TouchableOpacity>
          )}
        </PictureCard>
      )}
      <FeedingShortcutsCard embedInsidePaddedContainer />
      <ExploreSection embedInsidePaddedContainer />
      <AddDeviceAlerts guard={guard} />
    </ScrollView>
  )
})

/**
 * The add button's radius of 22 is half of its height of 44, which gives it round ends.
 */
const sheet = QStyleSheet.create({
  page: { paddingHorizontal: spacing.side, paddingBottom: 24 },
  banner: { marginHorizontal: 0, marginBottom: 0 },
  add: {
    minWidth: 200,
    height: 44,
    borderRadius: 22,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: tavemiTheme.TINT_COLOR,
  },
  plus: { width: 19, height: 19, tintColor: '#fff' },
})
