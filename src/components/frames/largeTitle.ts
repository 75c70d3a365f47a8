import { type Animated, type StyleProp, StyleSheet, type ViewStyle } from 'react-native'

/** Height of the header bar, to which the large title shrinks. */
export const BAR_HEIGHT = 50

const number = (value: unknown) => Math.trunc(Number(value)) || 0

/** Style of the large title, which fades out and moves up while the page scrolls. */
export const largeTitleStyle = (scrollY: Animated.Value, height: number) => ({
  height,
  opacity: scrollY.interpolate({
    inputRange: [0, Math.max(height, 1)],
    outputRange: [1, 0],
    extrapolate: 'clamp',
  }),
  transform: [
    {
      translateY: scrollY.interpolate({
        // Once invisible it moves out of the page: it would take the touches of the first rows.
        inputRange: [0, Math.max(height, 1), height + 2],
        outputRange: [0, BAR_HEIGHT - height, -height],
        extrapolate: 'clamp',
      }),
    },
  ],
})

/** Style of the small title, which fades into the header bar; without a scrolling page it stays invisible. */
export const smallTitleStyle = (scrollY: Animated.Value | undefined, within = 44) => {
  const interpolate = (from: number, to: number) =>
    scrollY?.interpolate({ inputRange: [0, within], outputRange: [from, to], extrapolate: 'clamp' }) ?? from
  return { opacity: interpolate(0, 1), transform: [{ translateY: interpolate(within / 2, 0) }] }
}

/** Puts the content below the large title, and leaves as much room after its end, so that it can scroll that far. */
export const contentStyle = (height: number, style: StyleProp<ViewStyle>) => {
  const own = StyleSheet.flatten(style)
  return { marginTop: height + number(own?.marginTop), paddingBottom: height + number(own?.paddingBottom) }
}
