/*
 * Animates its children out and in when the period changes. A new request id starts the exit; when
 * that is over and loading has ended, a reaction on the UI thread starts the entry. The shared
 * values form a small state machine: isEntering picks which of exit and enter drives the style,
 * and isEmpty marks the wait between them. Both values rest at 1, where the content is fully in
 * place.
 */
import { type ReactNode, useEffect, useRef } from 'react'
import { ActivityIndicator, Platform, type StyleProp, StyleSheet, type ViewStyle } from 'react-native'
import Animated, {
  useAnimatedReaction,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withSpring,
  withTiming,
} from 'react-native-reanimated'
import {
  ANIM_CONTENT_BG,
  SCHEME_C_CALENDAR_ENTER_SPRING,
  SCHEME_C_EXIT_TIMING,
  SCHEME_C_RANGE_ENTER_SPRING,
  SCHEME_C_TYPE_ENTER_SPRING,
  USE_CONTENT_OPACITY,
} from '@/components/frames/motion'
import { TINT_COLOR } from '@/theme/palettes'
import type { DateChangeInfo } from './dateRange'

/** A change of the period, for which the content below is animated. */
export interface DateFilterAnimationRequest {
  /**
   * The effect that starts the animation depends on this and not on the mode or direction, so two
   * equal changes in a row need different ids to animate twice.
   */
  id: number
  mode: DateChangeInfo['mode'] | 'type'
  /**
   * Sign of the sideways slide: with 1 the new content comes in from the right, with -1 from the
   * left, and with 0 it doesn't move sideways.
   */
  direction: DateChangeInfo['direction']
}

export const INITIAL_DATE_FILTER_ANIMATION: DateFilterAnimationRequest = { id: 0, mode: 'type', direction: 0 }

export const createDateFilterAnimationRequest = (
  { id }: DateFilterAnimationRequest,
  { mode, direction }: Omit<DateFilterAnimationRequest, 'id'>,
): DateFilterAnimationRequest => ({ id: id + 1, mode, direction })

const ENTER_SPRINGS = {
  type: SCHEME_C_TYPE_ENTER_SPRING,
  range: SCHEME_C_RANGE_ENTER_SPRING,
  calendar: SCHEME_C_CALENDAR_ENTER_SPRING,
}
const RANGE_SLIDE_PX = 44
const CALENDAR_SLIDE_PX = 30
const isAndroid = Platform.OS === 'android'
const RISE = { entering: isAndroid ? 6 : 7, leaving: isAndroid ? 4 : -4 }

/** Style of the content while it enters or leaves; `shown` goes from 0 to 1 or back. */
export function buildContentStyle(
  { mode, direction }: Pick<DateFilterAnimationRequest, 'mode' | 'direction'>,
  isEntering: boolean,
  shown: number,
) {
  'worklet'
  // The distance from rest. At 0 every offset is 0 and the scale is 1 in all modes, so switching
  // between entering and leaving there causes no jump.
  const rest = 1 - shown
  const fade = USE_CONTENT_OPACITY ? { opacity: shown } : {}
  if (mode === 'type') {
    // Entering content starts 7 px low (6 on Android) at scale 1.015; leaving content ends at
    // scale 0.965, 4 px up, or 4 px down on Android.
    const translateY = rest * (isEntering ? RISE.entering : RISE.leaving)
    return { ...fade, transform: [{ translateY }, { scale: 1 + rest * (isEntering ? 0.015 : -0.035) }] }
  }
  const slide = mode === 'calendar' ? CALENDAR_SLIDE_PX : RANGE_SLIDE_PX
  // For a range with direction 1, the new content starts at +44 and the old one ends at -44, so
  // both travel to the left.
  const translateX = rest * direction * slide * (isEntering ? 1 : -1)
  return { ...fade, transform: [{ translateX }, { scale: 1 - rest * 0.025 }] }
}

interface Props {
  request: DateFilterAnimationRequest
  /** Whether the content's tab is selected. */
  active?: boolean
  /** The new content is still loading. */
  loading?: boolean
  style?: StyleProp<ViewStyle>
  children: ReactNode
}

/** When the period changes, the old content leaves, and the new one enters once it has loaded. */
export function AnimatedDateContentWrapper({
  request,
  active = true,
  loading = false,
  style,
  children,
}: Props) {
  const exit = useSharedValue(1)
  const enter = useSharedValue(1)
  const isEntering = useSharedValue(false)
  /** The old content has left, and the new one hasn't entered yet. */
  const isEmpty = useSharedValue(false)
  // A copy of the prop, which the reaction below can read on the UI thread. Loading must have
  // begun by the time the exit ends, or else the entry starts at once with whatever children are
  // there.
  const isLoading = useSharedValue(loading)
  const change = useSharedValue(request)
  const hasBegun = useRef(false)

  useEffect(() => {
    isLoading.value = loading
  }, [loading])

  useEffect(() => {
    // Requests made while the tab is inactive don't animate. Becoming active runs the effect
    // again, so the animation plays on a return to the tab, except on the first activation.
    if (!active) return
    // Set before the exit starts, because the leaving content takes its mode and direction from
    // the new request too.
    change.value = request
    if (hasBegun.current) {
      isEntering.value = false
      isEmpty.value = false
      enter.value = 1
      // A newer change replaces this animation, whose callback then gets false, so only an exit
      // that ran to its end marks the place as empty.
      exit.value = withTiming(0, SCHEME_C_EXIT_TIMING, (isOver) => {
        if (isOver) isEmpty.value = true
      })
    }
    hasBegun.current = true
  }, [request.id, active])

  useAnimatedReaction(
    () => isEmpty.value && !isLoading.value,
    (isDue) => {
      if (!isDue) return
      // Cleared first, so that one exit leads to one entry; this also hides the spinner.
      isEmpty.value = false
      isEntering.value = true
      enter.value = 0
      enter.value = withSpring(1, ENTER_SPRINGS[change.value.mode], (isOver) => {
        // A change during the entry sets enter directly, which cancels the spring and calls this
        // with false. Going on would put exit back to 1 in the middle of the new exit.
        if (!isOver) return
        isEntering.value = false
        // The next exit has to start from visible content. Since enter has reached 1 as well,
        // handing the style back to exit changes nothing on screen.
        exit.value = 1
      })
    },
  )

  const contentStyle = useAnimatedStyle(() =>
    buildContentStyle(change.value, isEntering.value, isEntering.value ? enter.value : exit.value),
  )
  const coverStyle = useAnimatedStyle(() => ({ opacity: 1 - (isEntering.value ? enter.value : exit.value) }))
  // The spinner fades in late, so that quick answers don't make it flash. Hidden, it must not block taps.
  const spinnerStyle = useAnimatedStyle(() => ({
    display: isEmpty.value ? 'flex' : 'none',
    opacity: isEmpty.value ? withDelay(300, withTiming(1)) : 0,
  }))
  return (
    <Animated.View style={[styles.place, style]}>
      <Animated.View style={[styles.place, contentStyle]}>{children}</Animated.View>
      {isAndroid && <Animated.View pointerEvents="none" style={[styles.cover, coverStyle]} />}
      <Animated.View style={[styles.waiting, spinnerStyle]}>
        <ActivityIndicator color={TINT_COLOR} />
      </Animated.View>
    </Animated.View>
  )
}

const styles = StyleSheet.create({
  place: { flex: 1 },
  cover: { ...StyleSheet.absoluteFill, backgroundColor: ANIM_CONTENT_BG },
  waiting: { ...StyleSheet.absoluteFill, paddingTop: 100 },
})
