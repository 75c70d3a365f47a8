import { observer } from 'mobx-react'
import { useContext, useEffect, useState } from 'react'
import { AccessibilityInfo, Animated, Easing, Image, StyleSheet, Text, View } from 'react-native'
import { SafeAreaInsetsContext } from 'react-native-safe-area-context'
import { LoadingBox } from '@/components/loading/LoadingBox'
import { testID } from '@/config/utils/testID'
import { useNativeDriver } from '@/platform/nativeDriver'
import { frontPage, layerBelow } from '@/services/layers'
import { type Banner, toastState } from '@/services/toastState'
import { DynamicColors, QDynamicValue, QStyleSheet } from '@/theme/kit'
import { tavemiTheme } from '@/theme/palettes'

const SLIDE_TIME = 250
const SHOW_TIME = 500
const FADE_TIME = 1500
// Fades slowly at first, so that the text can be read to its end.
const fadeEasing = Easing.in(Easing.poly(4))
const START_OFFSET = -24
/** Height of a page's header, and width of the back arrow in it. */
const HEADER = 56
const ARROW = 56

const COLOURS: Record<Banner['type'], QDynamicValue<string>> = {
  success: DynamicColors.tintColor,
  error: DynamicColors.deleteButton,
  info: new QDynamicValue(tavemiTheme.BLUE_COLOR, '#5B8FD0'),
}

/** Banner and loading box. Every layer has them, the topmost one shows them: no native window can lie above all. */
export const Messages = observer(function Messages({ layer = 0 }: { layer?: number }) {
  const { banner, loading } = toastState
  return (
    <>
      {loading && layerBelow(loading.place) === layer && <Loading text={loading.text} isOnPage={!layer} />}
      {banner && layerBelow() === layer && <DropdownToast key={banner.place} banner={banner} />}
    </>
  )
})

/**
 * The loading box. It blocks touches on the page, but not on the header's back arrow, so that the page can be left;
 * over a panel it blocks none, so that the appliance can be stopped.
 */
const Loading = observer(function Loading({ text, isOnPage }: { text: string; isOnPage: boolean }) {
  const header = (useContext(SafeAreaInsetsContext)?.top ?? 0) + HEADER
  const isOnPanel = isOnPage && frontPage()?.name.endsWith('TemplateScreen')
  return (
    <View pointerEvents={isOnPanel ? 'none' : 'box-none'} style={styles.box}>
      <View style={[styles.cover, isOnPage && { top: header }]} />
      {isOnPage && <View style={[styles.cover, { left: ARROW, bottom: undefined, height: header }]} />}
      <LoadingBox content={text} />
    </View>
  )
})

/**
 * A short message that drops in from the top edge and leaves by itself. Another layer that takes it over goes on where
 * the first one was.
 */
function DropdownToast({ banner }: { banner: Banner }) {
  const styles = sheet.useDynamicStyle()
  const top = (useContext(SafeAreaInsetsContext)?.top ?? 0) + 8
  const [place] = useState(() => new Animated.Value(banner.since ? 1 : 0))
  const move = (toValue: number, duration: number, easing?: (value: number) => number) =>
    Animated.timing(place, { toValue, duration, easing, useNativeDriver })
  useEffect(() => {
    // Screen readers in browsers read an alert by themselves. `queue` lets VoiceOver finish its sentence first.
    if (!banner.since) {
      banner.since = Date.now()
      const text = [banner.title, banner.text].filter(Boolean).join(', ')
      AccessibilityInfo.announceForAccessibilityWithOptions?.(text, { queue: true })
    }
    const end = banner.since + SLIDE_TIME + SHOW_TIME + FADE_TIME
    const left = Math.max(0, end - Date.now())
    const fade = Math.min(FADE_TIME, left)
    const slide = Math.min(SLIDE_TIME, left - fade)
    const motion = Animated.sequence([
      move(1, slide),
      Animated.delay(left - fade - slide),
      move(0, fade, fadeEasing),
    ])
    motion.start(({ finished }) => finished && toastState.setBanner())
    return () => motion.stop()
  }, [])

  const colour = COLOURS[banner.type].useDynamicValue()
  const offset = place.interpolate({ inputRange: [0, 1], outputRange: [START_OFFSET, 0] })
  return (
    <Animated.View
      // Lets touches through to the header's back arrow beneath.
      pointerEvents="none"
      style={[styles.strip, { top, opacity: place, transform: [{ translateY: offset }] }]}
    >
      <View accessibilityRole="alert" {...testID('TOAST')} style={styles.card}>
        <View style={[styles.disc, { backgroundColor: colour }]}>
          <Sign type={banner.type} />
        </View>
        <View style={styles.texts}>
          <Text style={styles.title}>{banner.title}</Text>
          {!!banner.text && <Text style={styles.message}>{banner.text}</Text>}
        </View>
      </View>
    </Animated.View>
  )
}

function Sign({ type }: Pick<Banner, 'type'>) {
  const styles = sheet.useDynamicStyle()
  if (type === 'info') return <Text style={styles.letter}>i</Text>
  return type === 'success' ? (
    <Image source={require('@/assets/images/home_icon_set_device_check_white.png')} style={styles.tick} />
  ) : (
    <Image source={require('@/assets/images/add.png')} style={styles.cross} />
  )
}

const styles = StyleSheet.create({
  box: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
  // React Native Gesture Handler passes touches through views without a background colour.
  cover: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(0,0,0,0.01)' },
})

const onTint = DynamicColors.normalBackgroundColor

const sheet = QStyleSheet.create({
  strip: { position: 'absolute', left: 16, right: 16, alignItems: 'center' },
  card: {
    width: '100%',
    maxWidth: 440,
    minHeight: 56,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingVertical: 12,
    paddingHorizontal: 16,
    borderRadius: 16,
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: new QDynamicValue('transparent', '#555'),
    backgroundColor: DynamicColors.cardBackgroundColor,
    shadowColor: '#000',
    shadowOffset: { width: 0, height: 4 },
    shadowOpacity: 0.14,
    shadowRadius: 16,
    elevation: 8,
  },
  disc: { width: 28, height: 28, borderRadius: 14, alignItems: 'center', justifyContent: 'center' },
  tick: { width: 13, height: 10, tintColor: onTint },
  cross: { width: 16, height: 16, tintColor: onTint, transform: [{ rotate: '45deg' }] },
  letter: { color: onTint, fontSize: 17, lineHeight: 20, fontWeight: '700' },
  texts: { flex: 1, gap: 2 },
  title: { fontSize: 16, lineHeight: 22, fontWeight: '600', color: DynamicColors.titleTextColor },
  message: { fontSize: 14, lineHeight: 20, color: DynamicColors.subTitleTextColor },
})
