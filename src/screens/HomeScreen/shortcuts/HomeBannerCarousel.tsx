/*
 * Shows the community's banners in an endless row that turns by itself and can be dragged.
 * `useBanners` loads them once per mount, and `HomeBannerCarousel` chooses between nothing, an
 * empty placeholder and `Slides`. In `Slides`, `place` is the row's position counted in slides,
 * `next` the slide it is heading for and `current` the one it last came to rest on. `goTo` moves
 * `place`, and only a finished animation advances `current`, which draws the new neighbours and
 * starts the next wait.
 */
import { useFocusEffect } from '@react-navigation/native'
import { compareStructural } from 'mobx'
import { useCallback, useEffect, useMemo, useState } from 'react'
import {
  Animated,
  Easing,
  PanResponder,
  Pressable,
  type StyleProp,
  StyleSheet,
  useWindowDimensions,
  View,
  type ViewStyle,
} from 'react-native'
import { useLatest } from '@/components/hooks/useLatest'
import { useReducedMotion } from '@/components/hooks/useReducedMotion'
import { Picture } from '@/components/pictures/Picture'
import { isLoggedIn } from '@/config/globals'
import { useNativeDriver } from '@/platform/nativeDriver'
import { onAccountReset } from '@/services/account/accountData'
import { navigation } from '@/services/navigation'
import { openXiaohongshuNote } from '@/services/openXiaohongshuNote'
import { type Banner, getCommunityBanners, prefetchCommunityDetails } from '@/services/rest/explore'
import { spacing } from '@/theme/spacing'

const SHOW_TIME = 4000
const SLIDE_TIME = 1100
const EASING = Easing.bezier(0.25, 0.1, 0.25, 1)

/** The last answer: shown first when the carousel mounts again, until the server has answered. */
let lastAnswer: Banner[] | undefined
// Back to undefined and not to an empty list, so that the next mount with a login shows the
// placeholder again.
onAccountReset(() => {
  lastAnswer = undefined
})

/** Undefined while they load. */
function useBanners() {
  // Undefined and an empty list differ: the first keeps a placeholder, the second removes the
  // carousel. Without a login it starts empty, and no request is sent.
  const [banners, setBanners] = useState(isLoggedIn() ? lastAnswer : [])
  useEffect(() => {
    if (!isLoggedIn()) return
    let isMounted = true
    getCommunityBanners().then(({ success, data }) => {
      const list = (success && data) || []
      // Stored even if the carousel has unmounted meanwhile, for the next mount. A failure counts
      // as an empty list for this mount but isn't stored as one, so the next mount starts with the
      // placeholder.
      lastAnswer = success ? list : undefined
      if (!isMounted) return
      // Keeps the old array if the content is equal, so an answer that repeats the stored one
      // doesn't rerender the slides.
      setBanners((last) => (compareStructural(last, list) ? last : list))
      prefetchCommunityDetails(list.flatMap(({ contentId }) => contentId ?? []))
    })
    return () => {
      isMounted = false
    }
  }, [])
  return banners
}

const open = ({ contentId, link }: Banner) => {
  // A content id, even 0, wins over the link. A banner with neither ignores the tap.
  if (contentId !== undefined) navigation.navigate('CommunityDetail', { id: contentId })
  else if (link) void openXiaohongshuNote(link)
}

/** The maker's current banners, one after the other. */
export function HomeBannerCarousel({ style }: { style?: StyleProp<ViewStyle> }) {
  const width = useWindowDimensions().width - 2 * spacing.side
  const banners = useBanners()
  // Keeps the proportions 368 to 160: a width of 343 gives 343 * 160 / 368 = 149.1, rounded to
  // 149.
  const card = { width, height: Math.round((width * 160) / 368) }
  if (banners?.length === 0) return null
  // Keeps the place of banners that load, so that the cards below don't move under a finger.
  return (
    <View style={[styles.card, card, style]}>{banners && <Slides banners={banners} width={width} />}</View>
  )
}

/** An endless row of slides, of which three are drawn: slide `n` shows banner `n` modulo their count. */
function Slides({ banners, width }: { banners: Banner[]; width: number }) {
  // Counts on without wrapping round, and goes below zero when dragged backwards; `bannerOf` maps
  // it to a banner.
  const [current, setCurrent] = useState(0)
  /** The slide that the row is moving to. */
  const [next, setNext] = useState(0)
  // The initializer function creates the value once; `new Animated.Value(0)` as a plain argument
  // would create another at each render.
  const [place] = useState(() => new Animated.Value(0))
  const [isHeld, setHeld] = useState(false)
  const lessMotion = useReducedMotion()
  const latest = useLatest(current)

  // `next` is set before the row moves, so the slide coming in is no longer `aria-hidden`. A
  // stopped animation reports `finished` as false, and `current` then stays.
  const goTo = (slide: number, duration: number) => {
    setNext(slide)
    Animated.timing(place, {
      toValue: slide,
      duration,
      easing: EASING,
      useNativeDriver,
    }).start(({ finished }) => finished && setCurrent(slide))
  }

  // Gets a new identity when `current` or one of the flags changes, which makes `useFocusEffect`
  // clear the old timer and start a full wait. Losing the focus clears the timer too. While a
  // finger or the keyboard focus holds the row, or with reduced motion, no timer starts.
  const turn = useCallback(() => {
    if (isHeld || lessMotion) return
    const timer = setTimeout(() => goTo(current + 1, SLIDE_TIME), SHOW_TIME)
    return () => clearTimeout(timer)
  }, [current, isHeld, lessMotion])
  // Not `useIsFocused`, which would rerender the slides before another page can open.
  useFocusEffect(turn)
  useEffect(() => () => place.stopAnimation(), [place])

  // Made anew only when the width changes, so that a rerender in the middle of a drag doesn't
  // replace the responder. Its handlers therefore read the slide from `latest`; `current` itself
  // would be outdated in them.
  const panResponder = useMemo(() => {
    const release = (_: unknown, { dx, vx }: { dx: number; vx: number }) => {
      // With a width of 360, a drag by -130 passes the limit of 120 and goes to `current + 1`; a
      // slow one by -50 slides back. A flick faster than 0.3 turns the row however short it is.
      const isFar = Math.abs(dx) > width / 3 || Math.abs(vx) > 0.3
      goTo(latest.current - (isFar ? Math.sign(dx) : 0), 300)
      setHeld(false)
    }
    return PanResponder.create({
      // Leaves taps to the `Pressable` and mostly vertical moves to the page's scrolling.
      onMoveShouldSetPanResponder: (_, { dx, dy }) => Math.abs(dx) > 8 && Math.abs(dx) > Math.abs(dy),
      onPanResponderGrant: () => {
        place.stopAnimation()
        setHeld(true)
      },
      // The row follows the finger: half a width to the left puts it at `current + 0.5`.
      onPanResponderMove: (_, { dx }) => place.setValue(latest.current - dx / width),
      // Refuses to hand the gesture over, so a scrolling parent can't take it in the middle of a
      // drag.
      onPanResponderTerminationRequest: () => false,
      onPanResponderRelease: release,
      onPanResponderTerminate: release,
    })
  }, [width])

  // The remainder of a negative number is negative in JavaScript, hence the second step: with 3
  // banners, slide -1 gives (-1 + 3) % 3 = 2, the last banner.
  const bannerOf = (slide: number) => banners[((slide % banners.length) + banners.length) % banners.length]
  // The range is only a slope, since `interpolate` extends it beyond its ends by default: with a
  // width of 360, slide 3 gives -1080, which cancels that slide's `left` of 1080.
  const shift = place.interpolate({ inputRange: [0, 1], outputRange: [0, -width] })
  return (
    <View {...panResponder.panHandlers} style={[styles.fill, sideways]}>
      <Animated.View style={[styles.fill, { transform: [{ translateX: shift }] }]}>
        {[current - 1, current, current + 1].map((slide) => (
          <Pressable
            key={slide}
            accessibilityRole="button"
            accessibilityLabel={bannerOf(slide).title}
            aria-hidden={slide !== current && slide !== next}
            onFocus={() => setHeld(true)}
            onBlur={() => setHeld(false)}
            style={({ pressed }) => [
              styles.slide,
              { width, left: slide * width, opacity: pressed ? 0.9 : 1 },
            ]}
            onPress={() => open(bannerOf(slide))}
          >
            <Picture
              source={{ uri: bannerOf(slide).cover }}
              resizeMode="stretch"
              resizeMethod="resize"
              style={styles.cover}
            />
          </Pressable>
        ))}
      </Animated.View>
      <View style={styles.dots}>
        {banners.map(({ id }, i) => (
          <View key={id} style={[styles.dot, banners[i] === bannerOf(current) && styles.currentDot]} />
        ))}
      </View>
    </View>
  )
}

/** The browser only handles vertical scrolling here; sideways moves are the carousel's. */
const sideways = { touchAction: 'pan-y' } as object

/**
 * Slides are placed absolutely by their `left`, so adding one at one end and dropping one at the
 * other doesn't move the rest.
 */
const styles = StyleSheet.create({
  card: {
    marginHorizontal: spacing.side,
    marginBottom: spacing.belowHeading,
    borderRadius: spacing.corner,
    overflow: 'hidden',
    backgroundColor: 'rgba(255,255,255,0.6)',
  },
  fill: { flex: 1 },
  slide: { position: 'absolute', top: 0, bottom: 0 },
  cover: { width: '100%', height: '100%' },
  dots: {
    position: 'absolute',
    bottom: 12,
    left: 0,
    right: 0,
    flexDirection: 'row',
    justifyContent: 'center',
    gap: 6,
    pointerEvents: 'none',
  },
  dot: { width: 6, height: 6, borderRadius: 3, backgroundColor: '#FF6B00', opacity: 0.4 },
  currentDot: { width: 16, opacity: 1 },
})
