/*
 * Shows one banner at a time, called up through a handle that it registers for the rest of the
 * app. An alert stores the banner in state, and an effect then starts the animation that brings it
 * in, holds it and takes it away. A single animated value from 0 to 1 drives both opacity and
 * position. The banner is removed from state only when an animation has run to its end, so
 * whatever replaces an animation must stop it first.
 */
import { useContext, useEffect, useRef, useState } from 'react'
import { Animated, Easing, Image, Pressable, StyleSheet, Text, View } from 'react-native'
import { SafeAreaInsetsContext } from 'react-native-safe-area-context'
import type { DropdownHandle } from '@/config/globals'
import { testID } from '@/config/utils/testID'
import { useNativeDriver } from '@/platform/nativeDriver'
import { DynamicColors, QDynamicValue, QStyleSheet } from '@/theme/kit'
import { tavemiTheme } from '@/theme/palettes'
import { useHandle } from './useHandle'

/**
 * Taken from the handle's signature, so a new type there makes the colour table below fail to
 * compile until it has an entry.
 */
type Type = Parameters<DropdownHandle['alert']>[0]

const STAYS = 500
// It goes slowly at first, so that a sentence can be read to its end.
const LEAVING = { duration: 1500, easing: Easing.in(Easing.poly(4)) }
const ABOVE = -24

const COLOURS: Record<Type, QDynamicValue<string>> = {
  success: DynamicColors.tintColor,
  error: DynamicColors.deleteButton,
  info: new QDynamicValue(tavemiTheme.BLUE_COLOR, '#5B8FD0'),
}

/** A short message that drops in from the top edge and leaves by itself. */
export function DropdownToast() {
  const styles = sheet.useDynamicStyle()
  // Without a safe area provider the inset counts as zero and the banner stands 8 points from the
  // edge.
  const top = (useContext(SafeAreaInsetsContext)?.top ?? 0) + 8
  const [place] = useState(() => new Animated.Value(0))
  // A ref, since changing the animation needs no render and the callbacks must see the current
  // one.
  const running = useRef<Animated.CompositeAnimation>(undefined)
  const count = useRef(0)
  const [banner, setBanner] = useState<{ key: number; type: Type; title: string; message: string }>()

  // The extra settings come last, so they replace the usual 250 ms where they are given.
  const move = (toValue: number, how?: Partial<Animated.TimingAnimationConfig>) =>
    Animated.timing(place, { toValue, duration: 250, useNativeDriver, ...how })
  // Keeps a single animation at work on the value. A stopped one reports that it hasn't finished,
  // so it leaves the banner in place; one that runs out removes it.
  const play = (animation: Animated.CompositeAnimation) => {
    running.current?.stop()
    running.current = animation
    animation.start(({ finished }) => finished && setBanner(undefined))
  }
  // Starts from wherever the value stands, so a tap while the banner is still coming in turns it
  // round without a jump.
  const close = () => play(move(0))

  useHandle('dropdownHandle', () => ({
    alert: (type, title, message) => {
      // What is still leaving would take the new banner with it.
      running.current?.stop()
      // A number of its own for each alert gives the view a new key even when the text is the
      // same.
      count.current += 1
      setBanner({ key: count.current, type, title, message })
    },
    close,
  }))
  useEffect(() => {
    if (!banner) return
    // The banner before may have been stopped halfway, so the new one starts from hidden.
    place.setValue(0)
    // Takes 250 + 500 + 1500 = 2250 ms in all. With the fourth power, half of the leaving time
    // covers only 0.5^4, about 6 % of the way, so the banner is still at 94 % opacity then.
    play(Animated.sequence([move(1), Animated.delay(STAYS), move(0, LEAVING)]))
  }, [banner])
  useEffect(() => () => running.current?.stop(), [])

  // The hook has to run before the early return, as hooks must be called in the same order on each
  // render; without a banner it takes the info colour.
  const colour = COLOURS[banner?.type ?? 'info'].useDynamicValue()
  if (!banner) return null
  // Halfway in, the banner is 12 points above its place.
  const offset = place.interpolate({ inputRange: [0, 1], outputRange: [ABOVE, 0] })
  return (
    <Animated.View
      // Said again, the same is read out again.
      key={banner.key}
      pointerEvents="box-none"
      style={[styles.strip, { top, opacity: place, transform: [{ translateY: offset }] }]}
    >
      <Pressable accessibilityRole="alert" {...testID('TOAST')} style={styles.card} onPress={close}>
        <View style={[styles.disc, { backgroundColor: colour }]}>
          <Sign type={banner.type} />
        </View>
        <View style={styles.texts}>
          <Text style={styles.title}>{banner.title}</Text>
          {!!banner.message && <Text style={styles.message}>{banner.message}</Text>}
        </View>
      </Pressable>
    </Animated.View>
  )
}

/**
 * An info has a letter; the other two have pictures. The error cross is the plus sign, turned by
 * 45 degrees in its style.
 */
function Sign({ type }: { type: Type }) {
  const styles = sheet.useDynamicStyle()
  if (type === 'info') return <Text style={styles.letter}>i</Text>
  return type === 'success' ? (
    <Image source={require('@/assets/images/home_icon_set_device_check_white.png')} style={styles.tick} />
  ) : (
    <Image source={require('@/assets/images/add.png')} style={styles.cross} />
  )
}

/**
 * The strip spans the width less 16 on each side and centres the card, which stops growing at 440
 * on wide screens.
 */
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
  tick: { width: 13, height: 10 },
  cross: { width: 16, height: 16, tintColor: '#fff', transform: [{ rotate: '45deg' }] },
  letter: { color: '#fff', fontSize: 17, lineHeight: 20, fontWeight: '700' },
  texts: { flex: 1, gap: 2 },
  title: { fontSize: 16, lineHeight: 22, fontWeight: '600', color: DynamicColors.titleTextColor },
  message: { fontSize: 14, lineHeight: 20, color: DynamicColors.subTitleTextColor },
})
