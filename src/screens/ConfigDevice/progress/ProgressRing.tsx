/*
 * Draws a ring whose fill is computed on each frame and finishes with a small bounce. The frame
 * callback feeds the last `progress` back into `nextFrame`; the arc reads the result directly,
 * while Percent passes whole percents to React. At 100, Percent sets `isFull`, which stops the
 * frames and starts the bounce, and only the end of the bounce calls the caller's `onFull`.
 * `progress` is the one value all of these share, and only the frame callback writes it.
 */
import { useCallback, useEffect, useState } from 'react'
import { View } from 'react-native'
import Animated, {
  type SharedValue,
  useAnimatedProps,
  useAnimatedReaction,
  useAnimatedStyle,
  useFrameCallback,
  useSharedValue,
  withDelay,
  withSequence,
  withSpring,
  withTiming,
} from 'react-native-reanimated'
import Svg, { Circle, Defs, LinearGradient, RadialGradient, Stop } from 'react-native-svg'
import { scheduleOnRN } from 'react-native-worklets'
import { translate } from '@/config/i18n/translate'
import { ConfigState } from '@/services/onboarding/types'
import { useDarkMode } from '@/theme/darkMode'
import { FontText } from '@/theme/FontText'
import { QDynamicValue, QStyleSheet } from '@/theme/kit'
import { tavemiTheme } from '@/theme/palettes'
import { nextFrame, type RingProgress } from './ringProgress'

/**
 * Half of the 16 wide stroke lies outside the radius: 102 + 8 = 110, which just fills the 220 wide
 * drawing.
 */
const RADIUS = 102
const LENGTH = 2 * Math.PI * RADIUS
const ROUND = { cx: 110, cy: 110, r: RADIUS, strokeWidth: 16, fill: 'none' }
/**
 * The damping is about a third of the critical value, 2 * sqrt(1100) = 66, so the ring swings past
 * its size before it settles.
 */
const BOUNCE = { stiffness: 1100, damping: 22, mass: 1 }

const Arc = Animated.createAnimatedComponent(Circle)

interface Props {
  state: ConfigState
  milestone: number
  /** In milliseconds: a larger value fills the ring more slowly while the appliance connects. */
  pace: number
  /** Called once, when the ring is full after a success. */
  onFull: () => void
}

/** Animates the real progress frame by frame on the UI thread; React only rerenders at whole percents. */
export function ProgressRing({ state, milestone, pace, onFull }: Props) {
  const styles = sheet.useDynamicStyle()
  // Undefined until the first frame has run, which is why readers fall back to 0.
  const progress = useSharedValue<RingProgress | undefined>(undefined)
  const pop = useSharedValue(1)
  const [isFull, setFull] = useState(false)
  const dark = useDarkMode()
  const isSuccess = state === ConfigState.Success
  const isRunning = state === ConfigState.Processing

  // The worklet captures these three values, so it has to be replaced when one changes. The fill
  // goes on from where it was, because it lives in `progress` and not in the callback.
  const frames = useFrameCallback(
    useCallback(
      ({ timestamp }: { timestamp: number }) => {
        'worklet'
        progress.value = nextFrame(progress.value, milestone, isSuccess, timestamp, pace)
      },
      [milestone, isSuccess, pace],
    ),
  )
  useEffect(() => {
    if (!isFull) return
    frames.setActive(false)
    // A cancelled animation reports false, and then the caller is not told.
    const end = (isFinished?: boolean) => {
      'worklet'
      if (isFinished) scheduleOnRN(onFull)
    }
    // Grows for 110 ms, springs back and rests for 220 ms. The last step lasts no time and is
    // there to carry the callback.
    pop.value = withSequence(
      withTiming(1.05, { duration: 110 }),
      withSpring(1, BOUNCE),
      withDelay(220, withTiming(1, { duration: 0 }, end)),
    )
  }, [isFull])

  const popping = useAnimatedStyle(() => ({ transform: [{ scale: pop.value }] }))
  // The single dash is as long as the circle, about 641, and the offset hides the part not yet
  // reached: at 25 percent that is 641 * 0.75, about 481, and at 100 it is 0.
  const arc = useAnimatedProps(() => ({
    strokeDashoffset: LENGTH * (1 - (progress.value?.percent ?? 0) / 100),
  }))
  // The bounce and the breathing both set `transform`, so each needs a view of its own; on one
  // view, one would replace the other.
  return (
    <Animated.View style={[styles.box, popping]}>
      <Animated.View style={[styles.ring, isRunning && breathing]}>
        <Svg width={220} height={220} viewBox="0 0 220 220" style={styles.drawing}>
          <Defs>
            <LinearGradient id="ringArc" x1="0" y1="0" x2="1" y2="1">
              <Stop offset="0" stopColor="#FFC8A8" />
              <Stop offset="0.55" stopColor={tavemiTheme.TINT_COLOR} />
              <Stop offset="1" stopColor="#E86B3A" />
            </LinearGradient>
            <RadialGradient id="ringGlow" cx="50%" cy="50%" r="50%">
              <Stop offset="0" stopColor={tavemiTheme.TINT_COLOR} stopOpacity={dark ? 0.2 : 0.36} />
              <Stop offset="1" stopColor={tavemiTheme.TINT_COLOR} stopOpacity={0} />
            </RadialGradient>
          </Defs>
          {isRunning && (
            <Circle cx={110} cy={110} r={110} fill="url(#ringGlow)" opacity={dark ? 0.35 : 0.5} />
          )}
          <Circle {...ROUND} stroke={track.useDynamicValue()} strokeOpacity={dark ? 0.55 : 0.85} />
          <Arc
            {...ROUND}
            stroke="url(#ringArc)"
            strokeLinecap="round"
            strokeDasharray={[LENGTH]}
            transform="rotate(-90 110 110)"
            animatedProps={arc}
          />
        </Svg>
        <Percent progress={progress} onFull={() => setFull(true)} />
      </Animated.View>
    </Animated.View>
  )
}

/**
 * Keeps the number in its own state, so that a new percent rerenders this label and not the whole
 * drawing.
 */
function Percent({
  progress,
  onFull,
}: {
  progress: SharedValue<RingProgress | undefined>
  onFull: () => void
}) {
  const styles = sheet.useDynamicStyle()
  const [now, setNow] = useState(0)
  useAnimatedReaction(
    () => Math.floor(progress.value?.percent ?? 0),
    (percent, before) => {
      // This runs on the UI thread, where React state can't be set directly. Rounding down means
      // that 99.9 still counts as 99, so 100 is shown only when the ring is really full.
      if (percent !== before) scheduleOnRN(setNow, percent)
    },
  )
  useEffect(() => {
    if (now === 100) onFull()
  }, [now])
  return (
    <View
      accessible
      accessibilityRole="progressbar"
      accessibilityLabel={translate('LOADING')}
      aria-valuemin={0}
      aria-valuemax={100}
      aria-valuenow={now}
      style={styles.percent}
    >
      <FontText style={styles.number}>{now}</FontText>
      <FontText style={styles.unit}>%</FontText>
    </View>
  )
}

const breathing = {
  animationName: { from: { transform: [{ scale: 1 }] }, to: { transform: [{ scale: 1.012 }] } },
  animationDuration: 2200,
  animationDirection: 'alternate',
  animationIterationCount: 'infinite',
  animationTimingFunction: 'ease-in-out',
} as const

const track = new QDynamicValue('#EFEFEF', '#2A2A2A')
const figure = new QDynamicValue('#1A1A1A', '#f2f2f2')
/**
 * The box leaves 12 on each side of the ring, enough for the bounce: 220 * 1.05 = 231, below 244.
 * Tabular figures keep the number from jittering as its digits change.
 */
const sheet = QStyleSheet.create({
  box: { width: 244, height: 244, alignItems: 'center', justifyContent: 'center' },
  ring: {
    width: 220,
    height: 220,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 110,
    boxShadow: '0 8px 24px rgba(240, 138, 87, 0.14)',
  },
  drawing: { position: 'absolute' },
  percent: { flexDirection: 'row', alignItems: 'baseline' },
  number: {
    fontSize: 52,
    lineHeight: 64,
    fontWeight: '700',
    fontVariant: ['tabular-nums'],
    color: figure,
  },
  unit: { fontSize: 22, lineHeight: 30, fontWeight: '600', color: figure },
})
