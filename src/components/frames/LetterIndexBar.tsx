/*
 * Draws a column of keys and turns the finger's height on it into an index in `data`. The start of
 * a touch measures where the bar lies on the page, and later moves are reckoned from that measure.
 * Both end in `select`, which shows the key large and reports its group to the caller. The end of
 * the touch starts a timer that takes the large key away again.
 */
import { useEffect, useRef, useState } from 'react'
import {
  type GestureResponderEvent,
  type StyleProp,
  StyleSheet,
  Text,
  useWindowDimensions,
  View,
  type ViewStyle,
} from 'react-native'

interface LetterGroup {
  key: string
}

interface Props<G extends LetterGroup> {
  data: readonly G[]
  onChange?: (index: number, key: string, group: G) => void
  style?: StyleProp<ViewStyle>
  /** The large letter is centred in this height, by default in the window's. */
  containerHeight?: number
}

const LETTER = 20
const PADDING = 6

/** The initials at the right edge of a long list; the group under the finger is reported. */
export function LetterIndexBar<G extends LetterGroup>({ data, onChange, style, containerHeight }: Props<G>) {
  const window = useWindowDimensions()
  const [free, setFree] = useState(0)
  const [large, setLarge] = useState('')
  // A ref, as changes here need no new drawing. `reported` starts at -1, which no group has as its
  // index, so that a first touch on group 0 is reported, too.
  const finger = useRef({ top: 0, moved: false, reported: -1 }).current
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined)
  // A timer still running when the bar goes away would set the state of an unmounted component.
  useEffect(() => () => clearTimeout(timer.current), [])

  // Letters shrink so that all fit: with 412 free and 50 groups, each gets (412 - 12) / 50 = 8.
  // Ten groups would get 40 and are held to 20. Before the first layout `free` is 0 and the full
  // height is used.
  const height = free ? Math.min(LETTER, (free - 2 * PADDING) / data.length) : LETTER
  const select = (y: number) => {
    // With letters 20 high, y = 46 gives 40 / 20 = 2 and so index 1, while y = 47 gives index 2.
    // Heights above or below the letters are held to the first or last group. Without data the
    // index becomes -1, and there is no group to select.
    const index = Math.min(Math.max(Math.ceil((y - PADDING) / height) - 1, 0), data.length - 1)
    const group = data[index]
    if (!group) return
    // The timer of the tap before would otherwise wipe out the letter that is set next.
    clearTimeout(timer.current)
    setLarge(group.key)
    if (index === finger.reported) return
    finger.reported = index
    onChange?.(index, group.key, group)
  }
  const start = ({ nativeEvent }: GestureResponderEvent) => {
    // Measured at each touch: `onLayout` runs while the page still slides in.
    finger.top = nativeEvent.pageY - nativeEvent.locationY
    finger.moved = false
    select(nativeEvent.locationY)
  }
  const move = ({ nativeEvent }: GestureResponderEvent) => {
    finger.moved = true
    // Stays right when the finger has left the bar, as it needs only the page coordinate and the
    // top measured at the start.
    select(nativeEvent.pageY - finger.top)
  }
  // After a tap the letter stays long enough to be read.
  const end = () => {
    // After a tap the letter stays for 500 ms; after a move it goes at the next turn of the
    // timers.
    timer.current = setTimeout(() => setLarge(''), finger.moved ? 0 : 500)
  }

  return (
    <View
      pointerEvents="box-none"
      style={[styles.area, style]}
      onLayout={({ nativeEvent }) => setFree(nativeEvent.layout.height)}
    >
      <View
        testID="LETTER_INDEX"
        pointerEvents="box-only"
        style={styles.touch}
        onStartShouldSetResponder={() => true}
        onMoveShouldSetResponder={() => true}
        onResponderTerminationRequest={() => true}
        onResponderGrant={start}
        onResponderMove={move}
        onResponderRelease={end}
        onResponderTerminate={end}
      >
        <View style={data.length > 0 && styles.pill}>
          {data.map(({ key }, index) => (
            <Text key={index} style={[styles.letter, { height, lineHeight: height }]}>
              {key}
            </Text>
          ))}
        </View>
      </View>
      {!!large && (
        <View
          pointerEvents="none"
          style={[styles.largeArea, { height: (containerHeight ?? window.height) - 100 }]}
        >
          <View style={styles.largeBox}>
            <Text style={styles.large}>{large}</Text>
          </View>
        </View>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  area: {
    position: 'absolute',
    zIndex: 1,
    top: 10,
    bottom: 10,
    left: 0,
    right: 0,
    alignItems: 'flex-end',
    justifyContent: 'center',
  },
  // Wider than the visible bar. `touchAction` keeps browsers from scrolling the list beneath a moving finger.
  touch: { width: 36, paddingRight: 10, alignItems: 'flex-end', touchAction: 'none' } as ViewStyle,
  pill: {
    borderRadius: 10,
    paddingHorizontal: 2,
    paddingVertical: PADDING,
    backgroundColor: 'rgba(125, 125, 125, 0.3)',
  },
  letter: { minWidth: 14, fontSize: 12, textAlign: 'center', color: '#fff' },
  largeArea: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    alignItems: 'center',
    justifyContent: 'center',
  },
  largeBox: {
    width: 100,
    height: 100,
    borderRadius: 10,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0, 0, 0, 0.3)',
  },
  large: { fontSize: 40, color: '#fff' },
})
