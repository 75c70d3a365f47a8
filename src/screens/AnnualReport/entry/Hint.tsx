/*
 * Shows a small pulsing mark with a title and subtitle over the book, and animates them in three
 * phases: entry, endless ripple and exit. One set of parts lives as long as the component, and
 * each phase moves the same values on from where the last one left them. The effect picks the
 * phase from `isLeaving`, stops whatever ran before, and reports to the parent only after a
 * complete exit.
 */
import { useEffect, useState } from 'react'
import { Animated, StyleSheet, useWindowDimensions, View } from 'react-native'
import { useReducedMotion } from '@/components/hooks/useReducedMotion'
import { FontText } from '@/theme/FontText'
import { dampedSpring, SOFT, timing } from '../story/motions'
import { ORANGE } from '../story/texts'
import { LEAVING, Part, run } from './Part'

/**
 * Starting opacity of each ring. The values also serve as React keys and as the targets when a
 * ring is reset, so they must differ from each other.
 */
const RINGS = [0.25, 0.2, 0.15]
/**
 * Milliseconds between the starts of two neighbouring rings.
 */
const RING_INTERVAL = 700

const parts = () => ({
  whole: new Part({ opacity: 0, scale: 0.85, y: 15 }),
  title: new Part({ opacity: 0, x: -12, scale: 0.9 }),
  subtitle: new Part({ opacity: 0, y: 10, scale: 0.92 }),
  dot: new Part({ opacity: 1, scale: 1 }),
  rings: RINGS.map((opacity) => new Part({ opacity, scale: 1 })),
})
type Parts = ReturnType<typeof parts>

/**
 * The pauses of 400, 700 and 950 ms run from the same start, so the block is already appearing
 * when the title and then the subtitle join. The dot and rings have no entry of their own; they
 * show through the opacity of `whole`.
 */
const enter = ({ whole, title, subtitle }: Parts) =>
  Animated.parallel([
    whole.to(
      {
        opacity: [1, timing(700, ...SOFT)],
        scale: [1, dampedSpring(14, 90, 0.9)],
        y: [0, timing(800, ...LEAVING)],
      },
      400,
    ),
    title.to(
      {
        opacity: [1, timing(600, ...SOFT)],
        x: [0, dampedSpring(12, 100, 0.85)],
        scale: [1, dampedSpring(14, 90, 0.9)],
      },
      700,
    ),
    subtitle.to(
      {
        opacity: [1, timing(650, ...SOFT)],
        y: [0, dampedSpring(13, 95, 0.9)],
        scale: [1, dampedSpring(14, 85, 0.9)],
      },
      950,
    ),
  ])

/**
 * One round lasts as long as its slowest branch: the third ring waits 2 * 700 ms and grows for
 * 2200 ms, so the loop repeats after about 3600 ms. The dot's breath takes 2200 ms and then rests
 * until the next round.
 */
const ripple = ({ dot, rings }: Parts) => {
  const breath = timing(1100, ...LEAVING)
  const grown = timing(2200, ...SOFT)
  // Zero duration: puts a ring that has faded out back to its first size and opacity, so that it
  // rests there while the later rings finish.
  const atOnce = timing(0, 0, 0, 1, 1)
  return Animated.loop(
    Animated.parallel([
      ...rings.map((ring, i) =>
        Animated.sequence([
          ring.to({ scale: [3, grown], opacity: [0, grown] }, i * RING_INTERVAL),
          ring.to({ scale: [1, atOnce], opacity: [RINGS[i], atOnce] }),
        ]),
      ),
      Animated.sequence([
        dot.to({ scale: [1.15, breath], opacity: [0.85, breath] }),
        dot.to({ scale: [1, breath], opacity: [1, breath] }),
      ]),
    ]),
  )
}

/**
 * Runs in the reverse order of the entry, each group 60 ms after the one before: subtitle at 0,
 * title at 60, rings and dot at 120, and the whole block at 180 ms.
 */
const leave = ({ whole, title, subtitle, dot, rings }: Parts) =>
  Animated.stagger(60, [
    subtitle.to({
      opacity: [0, timing(380, ...SOFT)],
      y: [12, dampedSpring(18, 80, 0.9)],
      scale: [0.95, timing(400, ...LEAVING)],
    }),
    title.to({
      opacity: [0, timing(350, ...SOFT)],
      x: [-10, dampedSpring(16, 85, 0.85)],
      scale: [0.92, timing(380, ...LEAVING)],
    }),
    Animated.parallel([
      ...rings.map((ring) => ring.to({ opacity: [0, timing(300, ...SOFT)] })),
      dot.to({ opacity: [0, timing(320, ...SOFT)] }),
    ]),
    whole.to({
      opacity: [0, timing(420, ...SOFT)],
      scale: [0.88, dampedSpring(20, 70, 0.9)],
      y: [8, timing(450, ...LEAVING)],
    }),
  ])

interface Props {
  /** The book was tapped: the hint fades out and then calls `onLeft`. */
  isLeaving: boolean
  /**
   * Not a dependency of the effect below, so a new function from the parent doesn't restart the
   * animation.
   */
  onLeft: () => void
}

/** Shows where to tap the book. */
export function Hint({ isLeaving, onLeft }: Props) {
  const { height } = useWindowDimensions()
  const [all] = useState(parts)
  const lessMotion = useReducedMotion()
  useEffect(() => {
    // If the book is tapped during the entry, the cleanup stops the entry first, and the exit
    // continues from the values reached so far.
    const moves = isLeaving ? leave(all) : enter(all)
    const ripples = ripple(all)
    let isOver = false
    void run(moves).then(() => {
      // Stopping also resolves `run`; without this check an unmount could call `onLeft` or start
      // ripples that nobody stops.
      if (isOver) return
      if (isLeaving) onLeft()
      else if (!lessMotion) ripples.start()
    })
    return () => {
      isOver = true
      moves.stop()
      ripples.stop()
    }
  }, [all, isLeaving, lessMotion])

  // Touches pass through to whatever lies beneath, since the hint itself handles none.
  return (
    <Animated.View pointerEvents="none" style={[styles.place, { top: height * 0.595 }, all.whole.style]}>
      <View style={styles.row}>
        <View style={styles.mark}>
          {all.rings.map((ring, i) => (
            <Animated.View key={RINGS[i]} style={[styles.ring, ring.style]} />
          ))}
          <Animated.View style={[styles.disc, all.dot.style]}>
            <View style={styles.dot} />
          </Animated.View>
        </View>
        <Animated.View style={all.title.style}>
          <FontText fontFamily="VRR" style={[styles.text, { color: 'white' }]}>
            点击翻开
          </FontText>
        </Animated.View>
      </View>
      <Animated.View style={all.subtitle.style}>
        <FontText fontFamily="VRR" style={[styles.text, { color: ORANGE }]}>
          专属于你的2025哺乳篇章
        </FontText>
      </Animated.View>
    </Animated.View>
  )
}

/**
 * Shared by the mark, rings and disc so that they lie exactly on each other. A ring at scale 3 is
 * 48 wide, but transforms don't affect layout, so the row keeps its 16.
 */
const round = { width: 16, height: 16, borderRadius: 8 }
const styles = StyleSheet.create({
  place: { position: 'absolute', alignSelf: 'center', alignItems: 'center', gap: 6 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  mark: round,
  ring: { position: 'absolute', ...round, backgroundColor: 'rgba(255,255,255,0.3)' },
  disc: {
    ...round,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(255,255,255,0.2)',
  },
  dot: { width: 6, height: 6, borderRadius: 3, backgroundColor: 'white' },
  text: { fontSize: 15, lineHeight: 22, transform: [{ rotate: '4deg' }] },
})
