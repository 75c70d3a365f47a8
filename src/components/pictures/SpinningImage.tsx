import { useEffect, useState } from 'react'
import { Animated, Easing, Image, type ImageProps, Platform, StyleSheet } from 'react-native'
import { useNativeDriver } from '@/platform/nativeDriver'

/** An animated value that runs from 0 to 1 in `duration`, again and again, with functions to start and stop it. */
export function SpinAnimation(
  duration = 1500,
  iterations = -1,
  isNative = true,
  from = 0,
): [value: Animated.Value, start: () => void, stop: () => void] {
  const value = new Animated.Value(from)
  const turn = Animated.timing(value, {
    toValue: 1,
    duration: duration * (1 - from),
    easing: Easing.linear,
    // Browsers have no native driver.
    useNativeDriver: isNative && useNativeDriver,
  })
  const loop = Animated.loop(turn, { iterations })
  const rewind = () => value.setValue(from)
  const start = () => {
    rewind()
    loop.start()
  }
  const stop = () => {
    loop.stop()
    rewind()
  }
  return [value, start, stop]
}

/** CSS animation for browsers, which needs no JavaScript in each frame. */
const cssRotation = {
  animationKeyframes: [{ from: { transform: 'rotate(0deg)' }, to: { transform: 'rotate(360deg)' } }],
  animationTimingFunction: 'linear',
  animationIterationCount: 'infinite',
}
const styles = StyleSheet.create({
  picture: { width: 50, height: 50 },
  turning: (Platform.OS === 'web' ? cssRotation : {}) as object,
})

interface Props extends ImageProps {
  /** Milliseconds for one turn. */
  duration?: number
}

function NativeSpinningImage({ style, duration, ...props }: Props) {
  const [[turn, start, stop]] = useState(() => SpinAnimation(duration))
  useEffect(() => {
    start()
    return stop
  }, [])
  const rotate = turn.interpolate({ inputRange: [0, 1], outputRange: ['0deg', '360deg'] })
  return <Animated.Image {...props} style={[styles.picture, style, { transform: [{ rotate }] }]} />
}

/** A picture that rotates as long as it is shown. */
export const SpinningImage = ({ duration = 1000, ...props }: Props) =>
  Platform.OS === 'web' ? (
    <Image
      {...props}
      style={[styles.picture, props.style, styles.turning, { animationDuration: `${duration}ms` } as object]}
    />
  ) : (
    <NativeSpinningImage {...props} duration={duration} />
  )
