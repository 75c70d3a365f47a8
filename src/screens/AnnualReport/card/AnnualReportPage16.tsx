/*
 * Lays out the finished card under a title, with a fixed bar of sharing buttons and a closing
 * cross below. useSizes fits the card into the space that the bar and title leave. useSharing
 * supplies a ref, which has to reach ReportCard because the buttons take their picture from the
 * view behind it. The bar ignores touches for a short time after the page has appeared.
 */
import { useEffect, useState } from 'react'
import {
  Image,
  type ImageSourcePropType,
  Platform,
  Pressable,
  ScrollView,
  StatusBar,
  StyleSheet,
  useWindowDimensions,
  View,
} from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import type { ScreenProps } from '@/screens/screenProps'
import type { AnnualReportRecord } from '@/services/rest/annualReport'
import { FontText } from '@/theme/FontText'
import { usePageWidth } from '../story/usePageWidth'
import { CARD_RATIO, ReportCard } from './ReportCard'
import { useSharing } from './useSharing'

/**
 * Chooses the distances of the bar here and its label spacing below.
 */
const isIOS = Platform.OS === 'ios'
/** Distances in the bar of buttons: above each label, above the cross and below it. */
const [LABEL, CROSS, END] = isIOS ? [8, 20, 30] : [0, 5, 20]
/**
 * Height of the bar without its bottom padding: 10 above, icon 44, label 16 and cross 20 with the
 * distances between, so 118 on iOS and 95 elsewhere. These numbers repeat those in the styles and
 * have to change with them.
 */
const BAR = 10 + 44 + LABEL + 16 + CROSS + 20
/**
 * Serves as height and line height of the title, and is subtracted from the room for the card.
 */
const TITLE = 24
/** Least and greatest space above and below the title together. */
const TITLE_SPACE = [45, 90]
/**
 * Below this width the card stops shrinking for a short window, and the page scrolls instead.
 */
const SMALLEST_CARD = 220
/** Width from which on the card's texts have their full size. */
const FULL_SIZE = 320
/** Milliseconds in which the second tap of a double tap on the page before would hit a button of this one. */
const TAP_GUARD_TIME = 400

/** The card is as wide as the screen allows, but on a short screen small enough to be seen whole. */
function useSizes() {
  // On iOS with a window height of 667, a page width of 375 and no bottom inset, room is 495. A
  // card 335 wide would be about 544 high, so air falls to its minimum of 45, and the remaining
  // 450 give a width of 277 and a scale of about 0.87.
  const { height } = useWindowDimensions()
  const width = usePageWidth()
  const end = Math.max(END, useSafeAreaInsets().bottom + 5)
  const widest = width - 40
  const room = height - BAR - end - TITLE
  const air = Math.min(Math.max(room - widest / CARD_RATIO, TITLE_SPACE[0]), TITLE_SPACE[1])
  // The outer minimum comes last, so a very narrow page may push the card below SMALLEST_CARD
  // rather than let it overflow sideways.
  const cardWidth = Math.min(widest, Math.max(Math.floor((room - air) * CARD_RATIO), SMALLEST_CARD))
  return { width, air, cardWidth, scale: Math.min(1, cardWidth / FULL_SIZE), end }
}

interface SharingButtonProps {
  id: string
  label: string
  icon: ImageSourcePropType
  onPress: () => void
}

const SharingButton = ({ id, label, icon, onPress }: SharingButtonProps) => (
  <Pressable
    {...testID(id)}
    accessibilityRole="button"
    accessibilityLabel={label}
    style={styles.way}
    onPress={onPress}
  >
    <Image source={icon} style={styles.icon} />
    <FontText fontFamily="VRR" style={styles.label}>
      {label}
    </FontText>
  </Pressable>
)

/**
 * Turns true once, TAP_GUARD_TIME after mounting, and causes one more render then.
 */
function useTapGuardOver() {
  const [isOver, setOver] = useState(false)
  useEffect(() => {
    const timer = setTimeout(() => setOver(true), TAP_GUARD_TIME)
    // Stops the timer if the page closes sooner.
    return () => clearTimeout(timer)
  }, [])
  return isOver
}

/** The year as a card, which can be saved or shared. */
export default function AnnualReportPage16({
  navigation,
  route,
}: ScreenProps<{ reportData: AnnualReportRecord }>) {
  const { width, air, cardWidth, scale, end } = useSizes()
  const { card, send, publish, save } = useSharing()
  // Set on the whole bar, so the guard covers the cross as well as the sharing buttons.
  const pointerEvents = useTapGuardOver() ? 'auto' : 'none'
  return (
    <View style={styles.page}>
      {/* The page is dark in light mode, too. */}
      <StatusBar barStyle="light-content" />
      <ScrollView showsVerticalScrollIndicator={false} removeClippedSubviews={false} style={styles.scroll}>
        <FontText
          fontFamily="VRR"
          style={[styles.title, { marginTop: (air * 2) / 3, marginBottom: air / 3 }]}
        >
          2025年度吸乳报告分享
        </FontText>
        <ReportCard ref={card} report={route.params?.reportData} width={cardWidth} scale={scale} />
      </ScrollView>
      <View style={[styles.bar, { paddingBottom: end, pointerEvents }]}>
        <View style={[styles.ways, { width }]}>
          <SharingButton
            id="SHARE_WECHAT"
            label="微信"
            icon={require('@/assets/images/BreastPumpingAnnualReport/icon_wx_share.png')}
            onPress={() => send('chat')}
          />
          <SharingButton
            id="SHARE_MOMENTS"
            label="朋友圈"
            icon={require('@/assets/images/BreastPumpingAnnualReport/icon_pyq_share.png')}
            onPress={() => send('moments')}
          />
          <SharingButton
            id="SHARE_DOUYIN"
            label="抖音"
            icon={require('@/assets/images/BreastPumpingAnnualReport/icon_dy_share.png')}
            onPress={publish}
          />
          <SharingButton
            id="SAVE_CARD"
            label="保存"
            icon={require('@/assets/images/BreastPumpingAnnualReport/icon_local_save.png')}
            onPress={save}
          />
        </View>
        <Pressable
          {...testID('CLOSE_CARD')}
          accessibilityRole="button"
          accessibilityLabel={translate('CLOSE')}
          hitSlop={12}
          onPress={() => navigation.goBack()}
        >
          <Image
            source={require('@/assets/images/BreastPumpingAnnualReport/icon_close.png')}
            style={styles.cross}
          />
        </Pressable>
      </View>
    </View>
  )
}

/**
 * Paddings, icon, label and cross in the bar are counted in BAR; a change here alone would give
 * the card a wrong size.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: 'rgba(43, 43, 43, 0.76)' },
  scroll: { flex: 1 },
  title: { height: TITLE, lineHeight: TITLE, fontSize: 18, color: 'white', textAlign: 'center' },
  bar: { paddingTop: 10, alignItems: 'center' },
  ways: { flexDirection: 'row', marginBottom: CROSS },
  way: { flex: 1, alignItems: 'center' },
  icon: { width: 44, height: 44, marginBottom: LABEL },
  label: { fontSize: 12, lineHeight: 16, color: '#C1C0C0' },
  cross: { width: 20, height: 20 },
})
