/*
 * Draws a picture that turns endlessly at an even pace, once a second. On the web, CSS keyframes
 * in the style do it; elsewhere a looped animated value is mapped to an angle.
 */
import { useEffect, useState } from 'react'
import { Animated, Easing, Image, type ImageProps, Platform, StyleSheet } from 'react-native'

const TURN = 1000

/** A browser turns it by itself, without the app's help in every frame. */
const turning = {
  animationKeyframes: [{ from: { transform: 'rotate(0deg)' }, to: { transform: 'rotate(360deg)' } }],
  animationDuration: `${TURN}ms`,
  animationTimingFunction: 'linear',
  animationIterationCount: 'infinite',
}
const styles = StyleSheet.create({
  picture: { width: 50, height: 50 },
  turning: (Platform.OS === 'web' ? turning : {}) as object,
})

function Turned({ style, ...props }: ImageProps) {
  // Kept in state, so that a rerender doesn't start the turn afresh.
  const [turn] = useState(() => new Animated.Value(0))
  useEffect(() => {
    const move = Animated.loop(
      Animated.timing(turn, { toValue: 1, duration: TURN, easing: Easing.linear, useNativeDriver: true }),
    )
    move.start()
    return () => move.stop()
  }, [turn])
  // 0 and 1 are the same angle, so the jump back at the end of a loop can't be seen.
  const rotate = turn.interpolate({ inputRange: [0, 1], outputRange: ['0deg', '360deg'] })
  // Comes last and thus replaces a `transform` in the caller's style.
  return <Animated.Image {...props} style={[styles.picture, style, { transform: [{ rotate }] }]} />
}

/** A picture that turns for as long as it is shown. */
export const SpinningImage = (props: ImageProps) =>
  Platform.OS === 'web' ? (
    <Image {...props} style={[styles.picture, props.style, styles.turning]} />
  ) : (
    <Turned {...props} />
  )
