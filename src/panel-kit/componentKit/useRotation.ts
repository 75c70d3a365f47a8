import { useEffect, useState } from 'react'
import { Animated, Easing } from 'react-native'
import { useNativeDriver } from '@/platform/nativeDriver'

/** A rotation that goes round without end, for the `transform` of an animated view. */
export function useRotation(duration: number) {
  const [turn] = useState(() => new Animated.Value(0))
  useEffect(() => {
    const turning = Animated.loop(
      Animated.timing(turn, { toValue: 1, duration, easing: Easing.linear, useNativeDriver }),
    )
    turning.start()
    return () => turning.stop()
  }, [])
  return turn.interpolate({ inputRange: [0, 1], outputRange: ['0deg', '360deg'] })
}
