import { useEffect, useState } from 'react'
import { Animated, Easing } from 'react-native'

const SMOOTH = Easing.bezier(0.25, 0.1, 0.25, 1)

/** An animated value that starts at `toValue` and moves there whenever `toValue` changes. */
export function useTransition(toValue: number, duration: number) {
  const [value] = useState(() => new Animated.Value(toValue))
  useEffect(() => {
    const move = Animated.timing(value, { toValue, duration, easing: SMOOTH, useNativeDriver: false })
    move.start()
    return () => move.stop()
  }, [toValue])
  return value
}
