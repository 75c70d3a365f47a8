/*
 * Draws the one-line field on which the log-in inputs are built, in a boxed or an underlined
 * design. The outer view carries position and size, while the remaining props go to the input
 * inside. A button given as `after` sits beside the text in the box, but on top of the input in
 * the underlined design, where its measured width is kept free.
 */
import { type ReactNode, type Ref, useState } from 'react'
import {
  type StyleProp,
  type TextInputInstance,
  type TextInputProps,
  View,
  type ViewStyle,
} from 'react-native'
import { PlainTextInput } from '@/components/forms/PlainTextInput'
import { ThemedTextInput } from '@/components/forms/ThemedTextInput'
import { fieldColour } from '@/theme/colours'
import { DynamicColors, QStyleSheet } from '@/theme/kit'

/**
 * The text's own `style` is taken out because `style` means the outer view here.
 */
export interface LoginTextInputProps extends Omit<TextInputProps, 'style'> {
  /** The older design, with a line under the text. */
  underlined?: boolean
  /** Lets the field before it move the focus here. */
  inputRef?: Ref<TextInputInstance>
  /** A button at the field's end. */
  after?: ReactNode
  /**
   * Applied last to the outer view, so it can change the margins and height of the sheet.
   */
  style?: StyleProp<ViewStyle>
}

/** A field of the log-in forms. */
export function LoginTextInput({ underlined, after, style, ...props }: LoginTextInputProps) {
  const styles = sheet.useDynamicStyle()
  // Stays 0 until the button has been laid out. If it is 40 wide, the underlined input gets a
  // right padding of 40, so that long text doesn't run under it.
  const [afterWidth, setAfterWidth] = useState(0)
  // The two are different components, so a change of `underlined` would mount a new input and lose
  // the focus.
  const Input = underlined ? ThemedTextInput : PlainTextInput
  // The defaults stand before `{...props}`, so a caller can replace them, for instance
  // `autoCapitalize`; the input's `style` stands after it and can't be replaced.
  return (
    <View style={[styles.field, !underlined && styles.box, style]}>
      <Input
        selectionColor="#8a8a8a"
        placeholderTextColor={styles.placeholder.color}
        autoCapitalize="none"
        autoCorrect={false}
        {...props}
        style={underlined ? [styles.underlined, { paddingRight: afterWidth }] : styles.text}
      />
      {!!after && (
        <View
          style={underlined && styles.atEnd}
          onLayout={({ nativeEvent }) => setAfterWidth(nativeEvent.layout.width)}
        >
          {after}
        </View>
      )}
    </View>
  )
}

/**
 * In the box, `flex: 1` with `minWidth: 0` lets the text shrink to make room for the button.
 * `atEnd` takes the button out of the flow, with the same height of 50 as the field, so that it is
 * centred on the line of text.
 */
const sheet = QStyleSheet.create({
  field: { marginTop: 24, marginHorizontal: 30, height: 50 },
  box: { flexDirection: 'row', alignItems: 'center', borderRadius: 8, backgroundColor: fieldColour },
  text: {
    flex: 1,
    minWidth: 0,
    height: '100%',
    fontSize: 16,
    paddingHorizontal: 16,
    paddingVertical: 0,
    color: DynamicColors.normalTextColor,
  },
  placeholder: { color: DynamicColors.subTitleTextColor },
  underlined: { height: 50, paddingVertical: 0 },
  atEnd: { position: 'absolute', right: 0, top: 0, height: 50, justifyContent: 'center' },
})
