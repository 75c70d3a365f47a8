import { type ReactNode, useRef } from 'react'
import { type GestureResponderEvent, StyleSheet, View } from 'react-native'

const FINGERS = 3
const DISTANCE = 200

/** Mean y coordinate of the fingers; undefined while there are fewer than three. */
function height({ nativeEvent }: GestureResponderEvent) {
  // In browsers `touches` is no array.
  const all = Array.from(nativeEvent.touches, ({ pageY }) => pageY)
  return all.length >= FINGERS ? all.reduce((sum, y) => sum + y, 0) / all.length : undefined
}

interface Props {
  /** Whether three fingers are kept from scrolling the page. */
  enabled: () => boolean
  onDrawn: () => void
  children: ReactNode
}

/** Wraps the whole app, and calls `onDrawn` when three fingers are drawn down the screen: that opens the log. */
export function LogGesture({ enabled, onDrawn, children }: Props) {
  const start = useRef<number>(undefined)
  const distance = useRef(0)
  return (
    <View
      style={styles.fill}
      // On phones a list would otherwise scroll with the fingers.
      onStartShouldSetResponderCapture={(event) => enabled() && height(event) !== undefined}
      onTouchStart={(event) => {
        start.current = height(event)
        distance.current = 0
      }}
      onTouchMove={(event) => {
        const now = height(event)
        if (now !== undefined && start.current !== undefined) distance.current = now - start.current
      }}
      onTouchEnd={() => {
        if (distance.current >= DISTANCE) onDrawn()
        distance.current = 0
      }}
    >
      {children}
    </View>
  )
}

const styles = StyleSheet.create({ fill: { flex: 1, backgroundColor: '#fff' } })
