import { type ReactNode, useRef } from 'react'
import { type GestureResponderEvent, StyleSheet, View } from 'react-native'

const FINGERS = 3
const DISTANCE = 200

/** The mean height of the fingers; nothing while there are too few. */
function height({ nativeEvent }: GestureResponderEvent) {
  // A browser's list is no array.
  const all = Array.from(nativeEvent.touches, ({ pageY }) => pageY)
  return all.length >= FINGERS ? all.reduce((sum, y) => sum + y, 0) / all.length : undefined
}

interface Props {
  /** Otherwise touches are left to the pages alone. */
  enabled: () => boolean
  onDrawn: () => void
  children: ReactNode
}

/** The whole app, in which three fingers drawn down the screen ask for the log. */
export function LogGesture({ enabled, onDrawn, children }: Props) {
  const start = useRef<number>(undefined)
  const drawn = useRef(0)
  return (
    <View
      style={styles.fill}
      // Without it a phone's list takes the fingers for its own scrolling.
      onStartShouldSetResponderCapture={(event) => enabled() && height(event) !== undefined}
      onTouchStart={(event) => {
        start.current = height(event)
        drawn.current = 0
      }}
      onTouchMove={(event) => {
        const now = height(event)
        if (now !== undefined && start.current !== undefined) drawn.current = now - start.current
      }}
      onTouchEnd={() => {
        if (drawn.current >= DISTANCE) onDrawn()
        drawn.current = 0
      }}
    >
      {children}
    </View>
  )
}

const styles = StyleSheet.create({ fill: { flex: 1, backgroundColor: '#fff' } })
