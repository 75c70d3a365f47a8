import { observer } from 'mobx-react'
import { useEffect, useState } from 'react'
import { type ImageSourcePropType, ScrollView, TouchableOpacity, View } from 'react-native'
import { Picture } from '@/components/Picture'
import { PullToRefresh } from '@/components/PullToRefresh'
import { QButton } from '@/components/QButton'
import { globals } from '@/config/globals'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/phone'
import { wait } from '@/config/utils/wait'
import { useStores } from '@/stores/context'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { tavemiTheme } from '@/theme/palettes'
import { AddDeviceAlerts, useAddDeviceGuard } from './AddDeviceGuard'
import { ExploreSection } from './ExploreSection'
import { FeedingShortcutsCard } from './FeedingShortcutsCard'
import { HomeBannerCarousel } from './HomeBannerCarousel'
import { LoadingCards } from './LoadingCards'
import { LoginPromptButton } from './LoginPromptButton'

const MARGIN = 20
const LONGEST_WAIT = 12_000
const LONGEST_REFRESH = 4000

interface Props {
  /** Whether the homes have answered; nothing while they haven't. */
  answered?: boolean
  /** Asks for the homes again. */
  onRetry: () => Promise<unknown>
}

/** Nobody is told that they have no device before that is known. */
function useArrival({ answered }: Props) {
  const { homes } = useStores()
  const isMissing = homes.data.length
    ? Boolean(homes.curHome.rooms?.some(({ devices }) => devices.length))
    : answered !== true
  const [isLate, setLate] = useState(false)
  useEffect(() => {
    setLate(false)
    if (!isMissing) return
    const timer = setTimeout(() => setLate(true), LONGEST_WAIT)
    return () => clearTimeout(timer)
  }, [isMissing, answered])
  if (globals.isAnonymous || !isMissing) return 'here'
  return answered === false || isLate ? 'failed' : 'loading'
}

/** The home tab while it has no device to show: on the way to the first one, or while they still arrive. */
export const EmptyHomeView = observer(function EmptyHomeView(props: Props) {
  const { deviceList, quenmarSdk } = useStores()
  const styles = sheet.useDynamicStyle()
  const guard = useAddDeviceGuard('HomeMiddle')
  const arrival = useArrival(props)
  const [refreshing, setRefreshing] = useState(false)
  const loadDevices = async () => {
    // They come by way of the SDK, whose own start may have failed.
    if (!quenmarSdk.isInit) await quenmarSdk.initWithCurrentLanguage()
    await deviceList.getDeviceList()
  }
  const refresh = async () => {
    setRefreshing(true)
    await Promise.race([loadDevices(), wait(LONGEST_REFRESH)])
    void props.onRetry()
    setRefreshing(false)
  }
  const retry = () => {
    void loadDevices()
    void props.onRetry()
  }
  return (
    <ScrollView
      refreshControl={<PullToRefresh refreshing={refreshing} onRefresh={refresh} />}
      contentContainerStyle={styles.page}
    >
      <HomeBannerCarousel style={styles.banner} />
      <FontText fontFamily="SHM" style={styles.heading}>
        {translate('HOME_EMPTY_DEVICE_HEADING')}
      </FontText>
      {arrival === 'loading' && (
        <View style={styles.cards}>
          <LoadingCards inset={MARGIN - 6} />
        </View>
      )}
      {arrival === 'failed' && (
        <Card
          picture={require('@/assets/images/no_network.png')}
          title={translate('LOAD_FAILED_PLS_RETRY')}
          isSmall
        >
          <QButton testId="RETRY" text={translate('RETRY')} style={styles.retry} onPress={retry} />
        </Card>
      )}
      {arrival === 'here' && (
        <Card
          picture={require('@/assets/images/scenes/empty_home.png')}
          title={translate('HOME_EMPTY_DEVICE_TITLE')}
          subtitle={translate('HOME_EMPTY_DEVICE_SUBTITLE')}
        >
          {globals.isAnonymous ? (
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
        </Card>
      )}
      <FeedingShortcutsCard embedInsidePaddedContainer />
      <ExploreSection embedInsidePaddedContainer />
      <AddDeviceAlerts guard={guard} />
    </ScrollView>
  )
})

interface CardProps {
  picture: ImageSourcePropType
  isSmall?: boolean
  title: string
  subtitle?: string
  children: React.ReactNode
}

function Card({ picture, isSmall, title, subtitle, children }: CardProps) {
  const styles = sheet.useDynamicStyle()
  return (
    <View style={styles.card}>
      <Picture source={picture} resizeMode="contain" style={isSmall ? styles.sign : styles.picture} />
      <FontText fontFamily="SHM" style={styles.title}>
        {title}
      </FontText>
      {!!subtitle && <FontText style={styles.subtitle}>{subtitle}</FontText>}
      <View style={styles.action}>{children}</View>
    </View>
  )
}

const sheet = QStyleSheet.create({
  page: { paddingHorizontal: MARGIN, paddingBottom: 24 },
  banner: { marginHorizontal: 0, marginBottom: 12 },
  heading: {
    marginLeft: 4,
    marginVertical: 8,
    fontSize: 18,
    lineHeight: 26,
    color: DynamicColors.titleTextColor,
  },
  cards: { marginHorizontal: -6 },
  card: {
    alignItems: 'center',
    padding: 24,
    paddingTop: 16,
    borderRadius: 20,
    backgroundColor: DynamicColors.cardBackgroundColor,
  },
  picture: { width: 232, height: 160 },
  sign: { width: 90, height: 90, marginVertical: 12 },
  title: { fontSize: 18, lineHeight: 26, textAlign: 'center', color: DynamicColors.titleTextColor },
  subtitle: {
    marginTop: 6,
    maxWidth: 260,
    fontSize: 14,
    lineHeight: 20,
    textAlign: 'center',
    color: DynamicColors.subTitleTextColor,
  },
  action: { marginTop: 20 },
  retry: { minWidth: 160, marginHorizontal: 0 },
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
