/*
 * Draws a minus button, a text field and a plus button as one framed row. The buttons merely call
 * their callbacks and don't touch the field's text, so a new number appears only when the caller
 * passes it in as a text input property.
 */
import { Text, TextInput, type TextInputProps, TouchableOpacity, View } from 'react-native'
import { inputFont } from '@/theme/fonts'
import { QStyleSheet } from '@/theme/kit'
import { kitColours } from './look'

/**
 * The inherited properties go to the TextInput. They are spread after `keyboardType`, so a caller
 * can replace the numeric keyboard.
 */
interface StepInputProps extends TextInputProps {
  onClickAdd?: () => void
  onClickSub?: () => void
}

/** A number field between minus and plus; the panel keeps the number and its limits. */
export function StepInput({ onClickAdd, onClickSub, style, ...field }: StepInputProps) {
  // The `hitSlop` values below enlarge each button of 30 to 44 by 44, but not towards the field,
  // whose touches they would otherwise take.
  const styles = sheet.useDynamicStyle()
  return (
    <View style={styles.row}>
      <TouchableOpacity
        accessibilityRole="button"
        hitSlop={{ top: 7, bottom: 7, left: 14 }}
        style={[styles.box, styles.first]}
        onPress={() => onClickSub?.()}
      >
        <Text style={styles.sign}>-</Text>
      </TouchableOpacity>
      <View style={[styles.box, styles.middle]}>
        <TextInput keyboardType="numeric" {...field} style={[inputFont, styles.field, style]} />
      </View>
      <TouchableOpacity
        accessibilityRole="button"
        hitSlop={{ top: 7, bottom: 7, right: 14 }}
        style={[styles.box, styles.last]}
        onPress={() => onClickAdd?.()}
      >
        <Text style={styles.sign}>+</Text>
      </TouchableOpacity>
    </View>
  )
}

/**
 * `middle` has no side borders because the buttons draw those lines. The field is higher than its
 * box, 40 against 30, and the box cuts off the rest.
 */
const sheet = QStyleSheet.create({
  row: { flexDirection: 'row' },
  box: {
    width: 30,
    height: 30,
    borderWidth: 1,
    borderColor: kitColours.frame,
    alignItems: 'center',
    justifyContent: 'center',
  },
  first: { borderTopLeftRadius: 4, borderBottomLeftRadius: 4 },
  middle: { width: 45, borderLeftWidth: 0, borderRightWidth: 0, overflow: 'hidden' },
  last: { borderTopRightRadius: 4, borderBottomRightRadius: 4 },
  sign: { fontSize: 18, lineHeight: 22, color: kitColours.text },
  field: { width: 45, height: 40, padding: 0, textAlign: 'center', fontSize: 14, color: kitColours.text },
})
