/*
 * Draws the layer that people see while they speak: a dimmed page and a card with a picture,
 * moving bars and a hint. `RecordHud` reads the recording's state and keeps `Hud` mounted until
 * its fade-out has ended. `Hud` turns that state into two inputs for its parts: the shared value
 * `cancel`, which blends from the recording look to the discarding look, and the flag `isLive`,
 * which starts and stops the endless movements. The bars follow fixed timings, not the loudness of
 * the voice.
 */
import { observer } from 'mobx-react'
import { useEffect, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import Animated, {
  cancelAnimation,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withSequence,
  withSpring,
  withTiming,
} from 'react-native-reanimated'
import { scheduleOnRN } from 'react-native-worklets'
import { Drawing } from '@/components/pictures/SvgIcon'
import { translate } from '@/config/i18n/translate'
import { FontText } from '@/theme/FontText'
import { tavemiTheme } from '@/theme/palettes'
import { EASE_IN, EASE_OUT, SINE } from './motion'
import type { VoiceInput } from './VoiceInput'

/** An animated microphone over the whole page during a recording, and until it has faded out. */
export const RecordHud = observer(function RecordHud({ voice }: { voice: VoiceInput }) {
  const { isRecording, willCancel } = voice
  const [isShown, setShown] = useState(isRecording)
  // Setting the state while rendering makes React render again at once, so the layer appears with
  // the start of the recording. The end of the recording doesn't reset it; that is left to
  // `onGone`.
  if (isRecording && !isShown) setShown(true)
  return isShown && <Hud isOpen={isRecording} willCancel={willCancel} onGone={() => setShown(false)} />
})

interface Props {
  isOpen: boolean
  willCancel: boolean
  /**
   * Called when the fade-out has run to its end, not when a new recording interrupts it.
   */
  onGone: () => void
}

function Hud({ isOpen, willCancel, onGone }: Props) {
  const opacity = useSharedValue(0)
  const scale = useSharedValue(0.84)
  const offset = useSharedValue(18)
  const cancel = useSharedValue(0)
  // False as soon as letting go would discard the recording, and also during the fade-out.
  const isLive = isOpen && !willCancel

  // Entering starts from the values above: transparent, at 84% of the size and 18 lower. Leaving
  // goes to 90% and 12 lower, so it isn't the same way back.
  useEffect(() => {
    if (isOpen) {
      opacity.value = withTiming(1, { duration: 260, easing: EASE_OUT })
      scale.value = withSpring(1, { stiffness: 360, damping: 25, mass: 1 })
      offset.value = withSpring(0, { stiffness: 332, damping: 28, mass: 1 })
      return
    }
    const leaving = { duration: 200, easing: EASE_IN }
    scale.value = withTiming(0.9, leaving)
    offset.value = withTiming(12, leaving)
    // If a new recording starts during the fade-out, its animation of `opacity` replaces this one
    // and `isFinished` is false. Without that check the layer would be removed in the middle of
    // the new recording. The callback runs on the UI thread, so React's state has to be set
    // through `scheduleOnRN`.
    opacity.value = withTiming(0, leaving, (isFinished) => {
      if (isFinished) scheduleOnRN(onGone)
    })
  }, [isOpen])
  useEffect(() => {
    // While it fades out, it keeps its colour.
    if (isOpen) cancel.value = withTiming(willCancel ? 1 : 0, { duration: 220, easing: EASE_OUT })
  }, [isOpen, willCancel])

  const dimStyle = useAnimatedStyle(() => ({ opacity: opacity.value }))
  const cardStyle = useAnimatedStyle(() => ({
    opacity: opacity.value,
    transform: [{ translateY: offset.value }, { scale: scale.value }],
  }))
  const cancelStyle = useAnimatedStyle(() => ({ opacity: cancel.value }))
  // The two hints always add up to full opacity: with `cancel` at 0.25 this one has 0.75 and the
  // other 0.25. This one stays in the layout and gives both their room; the other lies on top of
  // it.
  const recordStyle = useAnimatedStyle(() => ({ opacity: 1 - cancel.value }))
  // Touches pass through the layer, as it covers the whole page.
  return (
    <View pointerEvents="none" aria-hidden style={styles.page}>
      <Animated.View style={[styles.full, styles.dim, dimStyle]} />
      <Animated.View style={[styles.card, cardStyle]}>
        <Animated.View style={[styles.full, styles.red, cancelStyle]} />
        <Picture cancel={cancel} isLive={isLive} />
        <View style={styles.wave}>
          {WAVE_BARS.map((bar) => (
            <Bar key={bar.id} {...bar} cancel={cancel} isLive={isLive} />
          ))}
        </View>
        <View>
          <Animated.View style={recordStyle}>
            <FontText style={styles.hint}>{translate('手指上滑，取消输入')}</FontText>
          </Animated.View>
          <Animated.View style={[styles.full, cancelStyle]}>
            <FontText style={styles.hint}>{translate('松开手指，取消输入')}</FontText>
          </Animated.View>
        </View>
      </Animated.View>
    </View>
  )
}

interface AnimatedProps {
  /** Rises from 0 to 1 while letting go would discard the recording. */
  cancel: SharedValue<number>
  /**
   * Whether the glow and the bars move.
   */
  isLive: boolean
}

/** A microphone, which turns into a bin while letting go would discard the recording. */
function Picture({ cancel, isLive }: AnimatedProps) {
  const pulse = useSharedValue(0)
  // One beat takes 1840 ms and repeats until it is cancelled. Cancelling leaves `pulse` where it
  // is, and the next beat rises from there.
  useEffect(() => {
    if (!isLive) return cancelAnimation(pulse)
    const beat = { duration: 920, easing: SINE }
    pulse.value = withRepeat(withSequence(withTiming(1, beat), withTiming(0, beat)), -1)
  }, [isLive])
  // The glow grows as it gets fainter: from opacity 0.34 at normal size to 0.14 at 116%. The first
  // factor removes it while the bin is shown.
  const glow = useAnimatedStyle(() => ({
    opacity: (1 - cancel.value) * (0.34 - 0.2 * pulse.value),
    transform: [{ scale: 1 + 0.16 * pulse.value }],
  }))
  // The microphone shrinks to 78% while the bin grows from 78%. Halfway both are at 89% and half
  // transparent, so one seems to turn into the other.
  const microphone = useAnimatedStyle(() => ({
    opacity: 1 - cancel.value,
    transform: [{ scale: 1 - 0.22 * cancel.value }],
  }))
  const bin = useAnimatedStyle(() => ({
    opacity: cancel.value,
    transform: [{ scale: 0.78 + 0.22 * cancel.value }],
  }))
  return (
    <View style={styles.picture}>
      <Animated.View style={[styles.full, styles.glow, glow]} />
      <Animated.View style={microphone}>
        <Drawing name="AssistantMicrophone" width={44} height={44} fill="#FFFFFF" />
      </Animated.View>
      <Animated.View style={[styles.full, styles.centre, bin]}>
        <Drawing name="AssistantBin" width={44} height={44} fill="#FFFFFF" />
      </Animated.View>
    </View>
  )
}

/**
 * Shared by the list and by `Bar`, which gives the bar with this id its own colour.
 */
const WAVE_BAR_CENTER_ID = 'wave-c'
/** The smallest and largest scale of each bar, and the milliseconds that it takes to rise and fall. */
const WAVE_BARS = [
  { id: 'wave-l3', low: 0.3, high: 0.76, up: 380, down: 420 },
  { id: 'wave-l2', low: 0.42, high: 1, up: 440, down: 480 },
  { id: 'wave-l1', low: 0.26, high: 0.66, up: 320, down: 360 },
  { id: WAVE_BAR_CENTER_ID, low: 0.52, high: 1, up: 400, down: 440 },
  { id: 'wave-r1', low: 0.3, high: 0.86, up: 460, down: 500 },
  { id: 'wave-r2', low: 0.36, high: 0.72, up: 340, down: 400 },
  { id: 'wave-r3', low: 0.44, high: 0.92, up: 420, down: 460 },
]

function Bar({ id, low, high, up, down, cancel, isLive }: AnimatedProps & (typeof WAVE_BARS)[number]) {
  // A factor for the bar's full height of 36, not a length: 0.3 shows about 11.
  const height = useSharedValue(low)
  // A live bar first goes to `low` within 120 ms, since it may come from the resting height of
  // 0.2, and then rises and falls without end. The bars' cycles differ, such as 840 ms for the
  // centre and 920 ms for `wave-l2`, so they don't move in step.
  useEffect(() => {
    const rise = withTiming(high, { duration: up, easing: SINE })
    const fall = withTiming(low, { duration: down, easing: SINE })
    height.value = isLive
      ? withSequence(withTiming(low, { duration: 120 }), withRepeat(withSequence(rise, fall), -1))
      : withTiming(0.2, { duration: 180, easing: EASE_OUT })
  }, [isLive])
  // While the recording would be discarded, the bars fade from 0.92 to 0.55.
  const stretched = useAnimatedStyle(() => ({
    opacity: 0.92 - 0.37 * cancel.value,
    transform: [{ scaleY: height.value }],
  }))
  return <Animated.View style={[styles.bar, id === WAVE_BAR_CENTER_ID && styles.centreBar, stretched]} />
}

/**
 * Some sizes depend on each other: the glow's radius is half of the picture's 76, which makes it a
 * circle, and a bar is as high as the row, so that a scale of 1 just fills it. The card's
 * `overflow` cuts the red layer to its round corners.
 */
const styles = StyleSheet.create({
  full: StyleSheet.absoluteFill,
  page: { ...StyleSheet.absoluteFill, zIndex: 30, alignItems: 'center', justifyContent: 'center' },
  dim: { backgroundColor: 'rgba(0, 0, 0, 0.28)' },
  card: {
    minWidth: 208,
    maxWidth: '84%',
    alignItems: 'center',
    gap: 18,
    paddingHorizontal: 24,
    paddingVertical: 26,
    borderRadius: 24,
    overflow: 'hidden',
    backgroundColor: '#2E2926',
  },
  red: { backgroundColor: '#B93331' },
  picture: { width: 76, height: 76, alignItems: 'center', justifyContent: 'center' },
  centre: { alignItems: 'center', justifyContent: 'center' },
  glow: { borderRadius: 38, backgroundColor: tavemiTheme.TINT_COLOR },
  wave: { flexDirection: 'row', alignItems: 'center', gap: 6, height: 36 },
  bar: { width: 5, height: 36, borderRadius: 2.5, backgroundColor: '#FFFFFF' },
  centreBar: { backgroundColor: tavemiTheme.TINT_COLOR },
  hint: { fontSize: 15, lineHeight: 21, textAlign: 'center', color: '#FFFFFF' },
})
