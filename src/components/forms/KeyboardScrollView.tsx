import { useEffect, useRef, useState } from 'react'
import { Keyboard, ScrollView, type ScrollViewInstance, type ScrollViewProps, View } from 'react-native'

const SPACE_ABOVE_KEYBOARD = 100

interface Measurable {
  measureInWindow(done: (x: number, y: number, width: number, height: number) => void): void
}

/** Scrolls a form so that the focused field stays above the keyboard. Buttons can be pressed while it is open. */
export function KeyboardScrollView({ children, style, ...props }: ScrollViewProps) {
  const frame = useRef<Measurable>(null)
  const scroll = useRef<ScrollViewInstance>(null)
  const offset = useRef(0)
  /** The focused element. In browsers native controls, such as that of a switch, can't be measured. */
  const field = useRef<Partial<Measurable>>(undefined)
  /** Height of the form that the keyboard covers; 0 where the phone shrinks the window for it. */
  const [covered, setCovered] = useState(0)

  const showField = () =>
    frame.current?.measureInWindow((_x, top, _width, height) =>
      field.current?.measureInWindow?.((_fieldX, fieldTop, _fieldWidth, fieldHeight) => {
        const hidden = fieldTop + fieldHeight + SPACE_ABOVE_KEYBOARD - (top + height - covered)
        const move = Math.min(Math.max(hidden, 0), fieldTop - top)
        if (move) scroll.current?.scrollTo({ y: offset.current + move })
      }),
    )

  useEffect(() => {
    const showListener = Keyboard.addListener('keyboardDidShow', ({ endCoordinates }) =>
      frame.current?.measureInWindow((_x, top, _width, height) =>
        setCovered(Math.max(0, top + height - endCoordinates.screenY)),
      ),
    )
    const hideListener = Keyboard.addListener('keyboardDidHide', () => setCovered(0))
    return () => {
      showListener.remove()
      hideListener.remove()
    }
  }, [])
  useEffect(() => {
    if (covered) showField()
  }, [covered])

  return (
    <View
      ref={frame as never}
      style={[{ flex: 1 }, style]}
      onLayout={showField}
      onFocus={({ target }) => {
        field.current = target as unknown as Measurable
        showField()
      }}
      onBlur={() => {
        field.current = undefined
      }}
    >
      <ScrollView
        keyboardShouldPersistTaps="handled"
        nestedScrollEnabled
        showsVerticalScrollIndicator={false}
        scrollEventThrottle={16}
        {...props}
        ref={scroll}
        onScroll={(event) => {
          offset.current = event.nativeEvent.contentOffset.y
          props.onScroll?.(event)
        }}
      >
        {children}
        <View style={{ height: covered }} />
      </ScrollView>
    </View>
  )
}
