/*
 * Shows that a search for appliances is running, and swaps its texts and picture when the time is
 * up without a result. A hook owns the timer and a single opacity value; the view applies that
 * opacity to all it shows, so the swap happens while nothing can be seen. The moving rings run
 * endless animations of their own and are unmounted, not paused, when they aren't wanted, which is
 * what stops them.
 */
import { useEffect, useState } from 'react'
import { Animated, Easing, Image, StyleSheet, View } from 'react-native'
import { useReducedMotion } from '@/components/hooks/useReducedMotion'
import { type TextKey, translate } from '@/config/i18n/translate'
import { useNativeDriver } from '@/platform/nativeDriver'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'

interface Props {
  title?: TextKey
  subtitle?: TextKey
  /** Milliseconds after which it says that nothing was found. */
  timeout?: number
  /**
   * While this is true no timer runs. When it turns false again, the whole `timeout` starts anew.
   */
  hasDevices?: boolean
  /** Never says that nothing was found. */
  disableTimeout?: boolean
  alignLeft?: boolean
  titleFontSize?: number
  /** Covered by another page: the animation stops. */
  isCovered?: boolean
}

/**
 * Side of the square around the disc and the final diameter of a moving ring. Rings are laid out
 * at this size and scaled down, starting at 120 / 350 ≈ 0.34, so that they emerge from the edge of
 * the disc.
 */
const AREA = 350
const DISC = 120
/**
 * One round of a ring takes 3000 + 600 = 3600 ms. The four rings start 500 ms apart, the last one
 * at 1500 ms, when the first is still growing.
 */
const GROW_TIME = 3000
const PAUSE_TIME = 600
const FADE_TIME = 300

/** Tells after `timeout` milliseconds that nothing was found. The view has to fade with `opacity` when that changes. */
function useNotFound(isSearching: boolean, timeout: number) {
  const [isNotFound, setNotFound] = useState(false)
  // The initializer function runs once, so the same value object serves every render. Running
  // animations are bound to that object.
  const [opacity] = useState(() => new Animated.Value(1))
  useEffect(() => {
    // Each change of a dependency starts over: the texts of the search are back at once and fully
    // opaque, even in the middle of a fade.
    setNotFound(false)
    opacity.setValue(1)
    if (!isSearching) return
    const fadeTo = (toValue: number) =>
      Animated.timing(opacity, { toValue, duration: FADE_TIME, useNativeDriver })
    const giveUp = () =>
      fadeTo(0).start(({ finished }) => {
        // The cleanup stops a running fade, which then ends with `finished` false. Without this
        // check, an appliance that turns up during the fade would still be followed by the news
        // that nothing was found.
        if (!finished) return
        setNotFound(true)
        fadeTo(1).start()
      })
    // With the default of 10,000 ms the view has faded out at about 10,300 ms, changes its texts
    // there, and is fully visible again at about 10,600 ms.
    const timer = setTimeout(giveUp, timeout)
    return () => {
      clearTimeout(timer)
      opacity.stopAnimation()
    }
  }, [isSearching, timeout])
  return { isNotFound, opacity }
}

/** Animation and texts of the search for appliances; also says when none were found. */
export function ScanRippleView(props: Props) {
  const {
    title = '正在扫描附近的设备...',
    subtitle = '请将手机尽量靠近要添加的设备',
    timeout = 10_000,
    hasDevices = false,
    disableTimeout = false,
    alignLeft = false,
    titleFontSize = 18,
    isCovered = false,
  } = props
  const styles = sheet.useDynamicStyle()
  const { isNotFound, opacity } = useNotFound(!hasDevices && !disableTimeout, timeout)
  const lessMotion = useReducedMotion()
  const side = alignLeft && styles.left
  return (
    <Animated.View style={{ opacity }}>
      <View style={[styles.texts, !alignLeft && styles.centred]}>
        <FontText
          fontFamily={alignLeft ? 'SHB' : 'SHM'}
          style={[
            styles.title,
            { fontSize: titleFontSize, lineHeight: Math.round(titleFontSize * 1.4) },
            side,
          ]}
        >
          {translate(isNotFound ? '未搜索到设备' : title)}
        </FontText>
        <FontText style={[styles.subtitle, side]}>
          {translate(isNotFound ? '请尝试手动添加' : subtitle)}
        </FontText>
      </View>
      <View style={styles.area}>
        {isNotFound || lessMotion
          ? STATIC_RINGS.map((ring) => <View key={ring.width} style={[styles.ring, ring]} />)
          : !isCovered && [0, 1, 2, 3].map((place) => <Ring key={place} delay={place * 500} />)}
        <View style={styles.disc}>
          {isNotFound ? (
            <Image source={require('@/assets/images/nodevice_logo.png')} style={styles.nothing} />
          ) : (
            <Image source={require('@/assets/images/scan_logo.png')} style={styles.phone} />
          )}
        </View>
      </View>
    </Animated.View>
  )
}

/** A ring that grows out of the disc in the middle, again and again. */
function Ring({ delay }: { delay: number }) {
  const [grown] = useState(() => new Animated.Value(0))
  useEffect(() => {
    const grow = Animated.timing(grown, {
      toValue: 1,
      duration: GROW_TIME,
      easing: Easing.bezier(0.4, 0, 0.2, 1),
      useNativeDriver,
    })
    // The delay stands outside the loop and shifts a ring just once. Inside, it would be repeated
    // in each round: the first ring would take 3600 ms and the last 5100 ms, and their even
    // spacing would be lost.
    const move = Animated.sequence([
      Animated.delay(delay),
      Animated.loop(Animated.sequence([grow, Animated.delay(PAUSE_TIME)])),
    ])
    move.start()
    return () => move.stop()
  }, [])
  // Takes numbers as well as colours. The cast is there for the type checker and leaves the values
  // as they are.
  const at = <T extends number | string>(inputRange: number[], outputRange: T[]) =>
    grown.interpolate({ inputRange, outputRange: outputRange as string[] })
  return (
    <Animated.View
      style={[
        plain.wave,
        {
          opacity: at([0, 0.2, 0.8, 1], [0, 0.5, 0.3, 0]),
          borderColor: at(
            [0, 0.3, 0.6, 1],
            [
              'rgba(255, 142, 85, 0.7)',
              'rgba(255, 165, 117, 0.5)',
              'rgba(255, 184, 149, 0.3)',
              'rgba(255, 203, 181, 0.1)',
            ],
          ),
          transform: [{ scale: at([0, 1], [DISC / AREA, 1]) }],
        },
      ]}
    />
  )
}

const circle = (size: number) => ({ width: size, height: size, borderRadius: size / 2 })

/**
 * Shown after the search has given up or when less motion is wanted. Their widths serve as React
 * keys, so no two may be equal.
 */
const STATIC_RINGS = [
  { ...circle(125), borderColor: 'rgba(200, 200, 200, 0.7)' },
  { ...circle(200), borderColor: 'rgba(200, 200, 200, 0.4)' },
  { ...circle(275), borderColor: 'rgba(200, 200, 200, 0.15)' },
]

const plain = StyleSheet.create({
  wave: { position: 'absolute', borderWidth: 2, ...circle(AREA) },
})

const sheet = QStyleSheet.create({
  texts: { gap: 6 },
  centred: { paddingHorizontal: 15 },
  title: { textAlign: 'center', color: DynamicColors.titleTextColor },
  subtitle: { fontSize: 14, lineHeight: 20, textAlign: 'center', color: '#999999' },
  left: { textAlign: 'left' },
  area: { width: AREA, height: AREA, alignSelf: 'center', alignItems: 'center', justifyContent: 'center' },
  ring: { position: 'absolute', borderWidth: 2 },
  disc: { ...circle(DISC), alignItems: 'center', justifyContent: 'center', backgroundColor: '#fff' },
  phone: { width: 95, height: 95 },
  nothing: { width: 70, height: 70, marginTop: -10 },
})
