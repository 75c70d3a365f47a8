import { type ReactNode, useEffect } from 'react'
import type { StyleProp, ViewStyle } from 'react-native'
import Animated, { useAnimatedStyle, useSharedValue, withDelay, withSpring } from 'react-native-reanimated'
import { ELEGANT_REFRESH_SPRING, USE_CONTENT_OPACITY } from '@/components/frames/motion'

interface Props {
  /** Position in the card: each item starts after the one before. */
  index: number
  /** Changes with new figures, which restarts the animation. */
  generation?: number
  style?: StyleProp<ViewStyle>
  children: ReactNode
}

/** Animates a figure when it appears. */
export function StaggerRevealItem({ index, generation = 0, style, children }: Props) {
  const progress = useSharedValue(0)
  useEffect(() => {
    progress.value = 0
    progress.value = withDelay(index * 90, withSpring(1, ELEGANT_REFRESH_SPRING))
  }, [index, generation])
  const animatedStyle = useAnimatedStyle(() => ({
    opacity: USE_CONTENT_OPACITY ? progress.value : 1,
    transform: [{ translateY: 10 * (1 - progress.value) }, { scale: 0.96 + 0.04 * progress.value }],
  }))
  return <Animated.View style={[style, animatedStyle]}>{children}</Animated.View>
}
