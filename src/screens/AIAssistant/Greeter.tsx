/*
 * Shows one picture at a time and swaps it on a tap. The steps form a ring: change fades the
 * picture out and then sets shown, the new picture calls enter when it has loaded, and the end of
 * enter allows the next tap.
 */
import { useState } from 'react'
import { Animated, Easing, Pressable, StyleSheet, useWindowDimensions } from 'react-native'
import { useNativeDriver } from '@/platform/nativeDriver'

const PICTURES = [
  require('@/assets/images/assistant/greeting_1.gif'),
  require('@/assets/images/assistant/greeting_2.gif'),
  require('@/assets/images/assistant/greeting_3.gif'),
]
/** Animated picture of the assistant. A tap shows the next one; the first is shown only once. */
export function Greeter() {
  const size = useWindowDimensions().width * 0.55
  const [shown, setShown] = useState(0)
  const [isReady, setReady] = useState(false)
  // Created once, so that all renders move the same values.
  const [{ opacity, scale, top }] = useState(() => ({
    opacity: new Animated.Value(0),
    scale: new Animated.Value(0.96),
    top: new Animated.Value(8),
  }))

  // Resets the values first, since change leaves scale at 0.94 and top at 10, not at 0.96 and 8.
  const enter = () => {
    opacity.setValue(0)
    scale.setValue(0.96)
    top.setValue(8)
    Animated.parallel([
      Animated.timing(opacity, {
        toValue: 1,
        duration: 360,
        easing: Easing.out(Easing.cubic),
        useNativeDriver,
      }),
      Animated.spring(scale, { toValue: 1, friction: 7, tension: 68, useNativeDriver }),
      Animated.spring(top, { toValue: 0, friction: 8, tension: 60, useNativeDriver }),
    ]).start(() => setReady(true))
  }
  const change = () => {
    // Disables the picture, so a second tap can't start another change during this one.
    setReady(false)
    const out = (value: Animated.Value, toValue: number) =>
      Animated.timing(value, { toValue, duration: 240, easing: Easing.in(Easing.cubic), useNativeDriver })
    Animated.parallel([out(opacity, 0), out(scale, 0.94), out(top, 10)]).start(({ finished }) => {
      // Gives 0, 1, 2, 1, 2 and so on. If the fade is interrupted, the picture stays and can be
      // tapped again.
      if (finished) setShown(shown === 1 ? 2 : 1)
      else setReady(true)
    })
  }
  return (
    <Pressable accessible={false} tabIndex={-1} disabled={!isReady} style={styles.place} onPress={change}>
      <Animated.Image
        source={PICTURES[shown]}
        style={{ width: size, height: size, opacity, transform: [{ translateY: top }, { scale }] }}
        onLoad={enter}
      />
    </Pressable>
  )
}

const styles = StyleSheet.create({ place: { alignItems: 'center' } })
