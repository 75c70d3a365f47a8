/*
 * Runs one animated value from 0 to 1 and back in a loop, from mounting to unmounting, and maps it
 * to a vertical shift of the image.
 */
import { useEffect, useState } from 'react'
import { Animated, type ImageSourcePropType, type ImageStyle, type StyleProp } from 'react-native'
import { useNativeDriver } from '@/platform/nativeDriver'

/**
 * Milliseconds for one way; down and up together take 5 seconds.
 */
const SWEEP_TIME = 2500

interface Props {
  source: ImageSourcePropType
  /** Points that the line moves down. */
  way: number
  style: StyleProp<ImageStyle>
}

/** A line that keeps moving down and up. */
export function ScanLine({ source, way, style }: Props) {
  const [place] = useState(() => new Animated.Value(0))
  useEffect(() => {
    const to = (toValue: number) => Animated.timing(place, { toValue, duration: SWEEP_TIME, useNativeDriver })
    const move = Animated.loop(Animated.sequence([to(1), to(0)]))
    move.start()
    return () => move.stop()
  }, [])
  // The loop knows only 0 to 1, so `way` can change without restarting it.
  const translateY = place.interpolate({ inputRange: [0, 1], outputRange: [0, way] })
  return <Animated.Image source={source} style={[style, { transform: [{ translateY }] }]} />
}
