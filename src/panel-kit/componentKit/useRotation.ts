/*
 * Drives one animated value from 0 to 1 in an endless loop and returns it as an angle; the loop
 * starts on mount and stops on unmount.
 */
import { useEffect, useState } from 'react'
import { Animated, Easing } from 'react-native'
import { useNativeDriver } from '@/platform/nativeDriver'

/** An endless rotation, for the `transform` of an `Animated.View`. */
export function useRotation(duration: number) {
  const [turn] = useState(() => new Animated.Value(0))
  useEffect(() => {
    const animation = Animated.loop(
      Animated.timing(turn, { toValue: 1, duration, easing: Easing.linear, useNativeDriver }),
    )
    animation.start()
    return () => animation.stop()
  }, [])
  // 0 and 360 degrees look the same, so the restart of each round doesn't show.
  return turn.interpolate({ inputRange: [0, 1], outputRange: ['0deg', '360deg'] })
}
