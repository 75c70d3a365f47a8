import { type ReactNode, useMemo } from 'react'
import { StyleSheet, View } from 'react-native'
import { Gesture, GestureDetector } from 'react-native-gesture-handler'

const FINGERS = 3
const DISTANCE = 200

/** The whole app, in which three fingers drawn down the screen ask for the log. */
export function LogGesture({ onDrawn, children }: { onDrawn: () => void; children: ReactNode }) {
  const gesture = useMemo(
    () =>
      Gesture.Pan()
        .minPointers(FINGERS)
        .activeOffsetY([-DISTANCE, DISTANCE])
        .runOnJS(true)
        .onEnd(({ translationY }) => {
          if (translationY > 0) onDrawn()
        }),
    [onDrawn],
  )
  return (
    <GestureDetector gesture={gesture}>
      <View style={styles.fill}>{children}</View>
    </GestureDetector>
  )
}

const styles = StyleSheet.create({ fill: { flex: 1, backgroundColor: '#fff' } })
