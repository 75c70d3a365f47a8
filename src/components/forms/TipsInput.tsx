import type { ReactNode } from 'react'
import { type StyleProp, StyleSheet, type TextInputInstance, View, type ViewStyle } from 'react-native'
import { PlainTextInput, type PlainTextInputProps } from './PlainTextInput'

interface TipsInputProps extends Omit<PlainTextInputProps, 'theme'> {
  addonBefore?: ReactNode
  /** Drawn over the end of the field. */
  addonAfter?: ReactNode
  /** Takes several lines. */
  isTextarea?: boolean
  /** Height of a field with several lines. */
  height?: number
  /** Style of the row that holds the field. */
  TipsInputStyle?: StyleProp<ViewStyle>
  /** Receives the text input itself, to focus it for instance. */
  getInstance?: (input: TextInputInstance | null) => void
}

/**
 * A text field with something before and after it.
 * Downloaded panels use it: its properties keep their names and meanings.
 */
export function TipsInput(props: TipsInputProps) {
  const { addonBefore, addonAfter, isTextarea, height = 40, TipsInputStyle, getInstance, inputRef } = props
  return (
    <View
      style={[styles.row, TipsInputStyle, isTextarea && { alignItems: 'flex-start', height: height + 16 }]}
    >
      {!!addonBefore && <View style={styles.before}>{addonBefore}</View>}
      <PlainTextInput
        multiline={isTextarea}
        textAlignVertical={isTextarea ? 'top' : 'center'}
        style={[styles.field, isTextarea && { height }]}
        {...props}
        inputRef={typeof getInstance === 'function' ? getInstance : inputRef}
      />
      {!!addonAfter && <View style={styles.after}>{addonAfter}</View>}
    </View>
  )
}

const styles = StyleSheet.create({
  row: { height: 40, paddingVertical: 8, flexDirection: 'row', alignItems: 'center' },
  before: { justifyContent: 'center', marginRight: 10 },
  field: { flex: 5, minWidth: 0, height: 40, fontSize: 16 },
  after: {
    position: 'absolute',
    right: 0,
    top: '50%',
    width: 70,
    height: 36,
    marginTop: -9,
    justifyContent: 'center',
  },
})
