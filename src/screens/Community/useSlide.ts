import { useEffect, useRef } from 'react'
import { useSharedValue, withSpring } from 'react-native-reanimated'

const SPRING = { damping: 28, stiffness: 120, mass: 0.9 }

/** Where a mark stands: at first at its place, later on its way to the next one. */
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
