import { useEffect, useRef } from 'react'
import { useSharedValue, withSpring } from 'react-native-reanimated'

const SPRING = { damping: 28, stiffness: 120, mass: 0.9 }

/** Animated position of a mark. The first value places it at once; it slides to each later one. */
export function useSlide(to: number | undefined) {
  const at = useSharedValue(0)
  const isPlaced = useRef(false)
  useEffect(() => {
    if (to === undefined) return
    at.value = isPlaced.current ? withSpring(to, SPRING) : to
    isPlaced.current = true
  }, [to])
  return at
}
