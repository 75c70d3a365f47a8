/*
 * Draws a round button with two icons on top of each other and a halo behind them, all following
 * the player's state. A press only asks the player to toggle; the player then notifies its
 * listeners, and that notice changes the icon, label and halo. If the music can't start, no notice
 * comes and the button keeps showing it as paused. Both icons share one scale, so they bounce
 * together, while each fades by itself.
 */
import { useIsFocused } from '@react-navigation/native'
import { useEffect, useRef, useState } from 'react'
import {
  Animated,
  Easing,
  type ImageSourcePropType,
  type StyleProp,
  StyleSheet,
  TouchableOpacity,
  type ViewStyle,
} from 'react-native'
import { useReducedMotion } from '@/components/hooks/useReducedMotion'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import { animateTo, dampedSpring } from '../story/motions'
import { BgmPlayer } from './BgmPlayer'

const quick = Easing.out(Easing.quad)
const breath = Easing.inOut(Easing.quad)

/**
 * Wraps a duration and easing as the change that `animateTo` expects, beside the springs.
 */
const animate = (
  value: Animated.Value,
  toValue: number,
  duration: number,
  easing: (time: number) => number,
) => animateTo(value, toValue, { duration, easing })

/** Pauses and resumes the report's music, and shows whether it plays. */
export function MusicButton({ style }: { style?: StyleProp<ViewStyle> }) {
  const player = BgmPlayer.getInstance()
  const [isPlaying, setPlaying] = useState(player.isPlaying())
  // `addListener` returns the function that unsubscribes, which React runs as the cleanup.
  useEffect(() => player.addListener(setPlaying), [player])
  const scale = useRef(new Animated.Value(1)).current

  useEffect(() => {
    // Swells briefly to 1.06 and settles at 1, on mount and whenever the music starts or stops.
    Animated.sequence([
      animateTo(scale, 1.06, dampedSpring(14, 120, 0.7)),
      animateTo(scale, 1, dampedSpring(16, 120, 0.8)),
    ]).start()
  }, [scale, isPlaying])

  const press = () => {
    // Answers the touch at once, even if the track must still load before the state changes.
    Animated.sequence([
      animate(scale, 0.94, 80, quick),
      animateTo(scale, 1, dampedSpring(16, 240, 0.6)),
    ]).start()
    void player.toggleAsync()
  }
  return (
    <TouchableOpacity
      {...testID('MUSIC')}
      accessibilityRole="button"
      accessibilityLabel={translate(isPlaying ? '暂停音乐' : '播放音乐')}
      activeOpacity={0.8}
      style={[styles.place, style]}
      onPress={press}
    >
      <Halo isPlaying={isPlaying} />
      <Icon
        source={require('@/assets/images/BreastPumpingAnnualReport/music_pause.png')}
        shown={!isPlaying}
        scale={scale}
        style={styles.paused}
      />
      <Icon
        source={require('@/assets/images/BreastPumpingAnnualReport/music_play.png')}
        shown={isPlaying}
        scale={scale}
        style={styles.playing}
      />
    </TouchableOpacity>
  )
}

interface IconProps {
  source: ImageSourcePropType
  shown: boolean
  scale: Animated.Value
  style: object
}

/**
 * Both icons stay mounted and cross-fade over 320 ms. The first opacity matches `shown`, so
 * nothing flashes on mount.
 */
function Icon({ source, shown, scale, style }: IconProps) {
  const opacity = useRef(new Animated.Value(shown ? 1 : 0)).current
  useEffect(() => {
    animate(opacity, shown ? 1 : 0, 320, Easing.bezier(0.22, 0.61, 0.36, 1)).start()
  }, [opacity, shown])
  return <Animated.Image source={source} style={[styles.icon, style, { opacity, transform: [{ scale }] }]} />
}

/** Pulses while the music plays, unless another page covers this one. */
function Halo({ isPlaying }: { isPlaying: boolean }) {
  const isInFront = useIsFocused()
  const lessMotion = useReducedMotion()
  const opacity = useRef(new Animated.Value(0)).current
  const scale = useRef(new Animated.Value(1)).current
  useEffect(() => {
    // `start()` returns nothing, so this branch has no cleanup. The scale stays where it was, as
    // the halo is fading out.
    if (!isPlaying) return animate(opacity, 0, 220, quick).start()
    // Starts each pulse from the same state, since a stopped loop can leave the scale anywhere
    // between 1 and 1.14.
    opacity.setValue(0.22)
    scale.setValue(1)
    // The halo stays visible but still.
    if (!isInFront || lessMotion) return
    const loop = Animated.loop(
      Animated.sequence([animate(scale, 1.14, 1200, breath), animate(scale, 1, 1200, breath)]),
    )
    // One pulse takes 2400 ms, half growing and half shrinking.
    loop.start()
    return () => loop.stop()
  }, [isPlaying, isInFront, lessMotion, opacity, scale])
  return <Animated.View style={[styles.halo, { opacity, transform: [{ scale }] }]} />
}

/**
 * The halo's colour and its animated opacity multiply: 0.22 * 0.22 gives about 0.05, a very faint
 * glow.
 */
const styles = StyleSheet.create({
  place: {
    position: 'absolute',
    top: 50,
    right: 15,
    width: 40,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
  },
  halo: {
    position: 'absolute',
    width: 40,
    height: 40,
    borderRadius: 20,
    backgroundColor: 'rgba(255, 200, 180, 0.22)',
  },
  icon: { position: 'absolute' },
  paused: { width: 21, height: 19 },
  playing: { width: 19, height: 18 },
})
