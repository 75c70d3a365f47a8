import { type Animated, type StyleProp, StyleSheet, type ViewStyle } from 'react-native'

/** What stays of a large title's block when it has moved up: the height of the header bar. */
export const BAR = 50

const number = (value: unknown) => Math.trunc(Number(value)) || 0

/** The large title goes as the page under it scrolls. */
export const leaving = (scrollY: Animated.Value, height: number) => ({
  height,
  opacity: scrollY.interpolate({
    inputRange: [0, Math.max(height, 1)],
    outputRange: [1, 0],
    extrapolate: 'clamp',
  }),
  transform: [
    {
      translateY: scrollY.interpolate({
        // Once it can't be seen it leaves the page, whose first rows are to be touched there.
        inputRange: [0, Math.max(height, 1), height + 2],
        outputRange: [0, BAR - height, -height],
        extrapolate: 'clamp',
      }),
    },
  ],
})

/** The small title comes into the header bar; without a page that scrolls it stays away. */
export const arriving = (scrollY: Animated.Value | undefined, within = 44) => {
  const follow = (from: number, to: number) =>
    scrollY?.interpolate({ inputRange: [0, within], outputRange: [from, to], extrapolate: 'clamp' }) ?? from
  return { opacity: follow(0, 1), transform: [{ translateY: follow(within / 2, 0) }] }
}

/** Content begins under the large title, and its end can be scrolled as far up. */
export const below = (height: number, style: StyleProp<ViewStyle>) => {
  const own = StyleSheet.flatten(style)
  return { marginTop: height + number(own?.marginTop), paddingBottom: height + number(own?.paddingBottom) }
}
