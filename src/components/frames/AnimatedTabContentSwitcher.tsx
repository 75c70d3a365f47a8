/*
 * Lays all pages out in one wide strip and moves it sideways behind a clipped window. The shared
 * value `progress` counts in pages, not in pixels: it moves the strip and tells each `Page` its
 * distance from the visible place, from which the page gets its fade, shift and scale. No page is
 * rendered until the window has been measured.
 */
import { Children, type ReactNode, useEffect, useState } from 'react'
import { Platform, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import Animated, {
  interpolate,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  type WithTimingConfig,
  withSpring,
  withTiming,
} from 'react-native-reanimated'
import { SILKY_TAB_SPRING, USE_CONTENT_OPACITY } from './motion'

interface Props {
  activeIndex: number
  /** Animates with this timing instead of a spring. */
  timing?: WithTimingConfig
  style?: StyleProp<ViewStyle>
  /** One page for each tab. */
  children: ReactNode
}

/** Pages side by side, of which one is visible. All of them keep their state. */
export function AnimatedTabContentSwitcher({ activeIndex, timing, style, children }: Props) {
  const [width, setWidth] = useState(0)
  const progress = useSharedValue(activeIndex)
  useEffect(() => {
    // Only a new index starts an animation, so the caller may pass a new `timing` object with each
    // render.
    progress.value = timing ? withTiming(activeIndex, timing) : withSpring(activeIndex, SILKY_TAB_SPRING)
  }, [activeIndex])
  // With a width of 300, a progress of 1.5 gives -450, halfway between the second and the third
  // page.
  const strip = useAnimatedStyle(() => ({ transform: [{ translateX: -progress.value * width }] }))
  const pages = Children.toArray(children)
  return (
    <View
      style={[styles.window, style]}
      onLayout={({ nativeEvent: { layout } }) => {
        // A width of 0 would unmount the strip, and the pages would lose their state. An unchanged
        // width must not cut a running animation short.
        if (layout.width <= 0 || layout.width === width) return
        setWidth(layout.width)
        // Set without an animation, so that the active page is in place at once after a resize.
        progress.value = activeIndex
      }}
    >
      {width > 0 && (
        <Animated.View style={[styles.strip, { width: width * pages.length }, strip]}>
          {pages.map((page, index) => (
            <Page
              key={index}
              index={index}
              isActive={index === activeIndex}
              progress={progress}
              width={width}
            >
              {page}
            </Page>
          ))}
        </Animated.View>
      )}
    </View>
  )
}

interface PageProps {
  index: number
  isActive: boolean
  progress: SharedValue<number>
  width: number
  children: ReactNode
}

/**
 * Scales at the distances 0, 0.4 and 1 from the visible place.
 */
const SCALES = Platform.OS === 'android' ? [1, 0.982, 0.958] : [1, 0.988, 0.968]

function Page({ index, isActive, progress, width, children }: PageProps) {
  const style = useAnimatedStyle(() => {
    // At a progress of 1, page 0 gets 1 and is shifted by -14, and page 2 gets -1 and is shifted
    // by 14: both neighbours lie a little further out.
    const offset = progress.value - index
    const distance = Math.abs(offset)
    return {
      opacity: USE_CONTENT_OPACITY
        ? interpolate(distance, [0, 0.25, 0.55, 1], [1, 0.92, 0.78, 0.62], 'clamp')
        : 1,
      transform: [
        { translateX: interpolate(offset, [-1, 0, 1], [14, 0, -14], 'clamp') },
        { scale: interpolate(distance, [0, 0.4, 1], SCALES, 'clamp') },
      ],
    }
  })
  // Hidden pages stay mounted, so they have to be kept from screen readers and touches.
  return (
    <Animated.View
      aria-hidden={!isActive}
      importantForAccessibility={isActive ? 'auto' : 'no-hide-descendants'}
      pointerEvents={isActive ? 'auto' : 'none'}
      style={[{ width }, style]}
    >
      {children}
    </Animated.View>
  )
}

const styles = StyleSheet.create({
  // With "hidden", browsers would scroll to a hidden page as soon as something in it gets the focus.
  window: { flex: 1, overflow: (Platform.OS === 'web' ? 'clip' : 'hidden') as 'hidden' },
  strip: { flex: 1, flexDirection: 'row' },
})
