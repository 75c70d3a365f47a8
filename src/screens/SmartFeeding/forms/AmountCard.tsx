/*
 * Shows a labelled field for an amount with its unit. The parent owns the text: each change passes
 * through typedAmount with the permitted number of digits, goes up through onChange and comes back
 * as the value. Touching the card outside the field focuses the field through a ref.
 */
import { useRef } from 'react'
import { Pressable, type TextInputInstance, View } from 'react-native'
import { PlainTextInput } from '@/components/PlainTextInput'
import { testID } from '@/config/utils/phone'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { rhythm } from '@/theme/rhythm'
import { typedAmount } from './amount'

interface Props {
  id: string
  label: string
  unit: string
  /**
   * Text rather than a number, so that unfinished input can be kept while typing.
   */
  value: string
  /** At most so many before the decimal point. */
  digits: number
  /**
   * Gets the text as typedAmount returns it, not as it was typed.
   */
  onChange: (text: string) => void
}

/** A card to type an amount in; a touch anywhere begins. */
export function AmountCard({ id, label, unit, value, digits, onChange }: Props) {
  const styles = sheet.useDynamicStyle()
  const input = useRef<TextInputInstance>(null)
  // The card is kept out of the accessibility tree and the tab order, so that assistive technology
  // and the keyboard meet only the input, which has the label itself. Focusing selects the old
  // amount, so typing replaces it.
  return (
    <Pressable accessible={false} tabIndex={-1} style={styles.card} onPress={() => input.current?.focus()}>
      <FontText numberOfLines={1} style={styles.label}>
        {label}
      </FontText>
      <View style={styles.line}>
        <PlainTextInput
          inputRef={input}
          {...testID(id)}
          accessibilityLabel={label}
          inputMode="decimal"
          returnKeyType="done"
          selectTextOnFocus
          placeholder="0"
          value={value}
          onChangeText={(text) => onChange(typedAmount(text, digits))}
          style={styles.input}
        />
        <FontText style={styles.unit}>{unit}</FontText>
      </View>
    </Pressable>
  )
}

const sheet = QStyleSheet.create({
  card: {
    flex: 1,
    minWidth: 0,
    paddingTop: 12,
    paddingHorizontal: 18,
    borderRadius: rhythm.corner,
    backgroundColor: DynamicColors.cardBackgroundColor,
  },
  label: { fontSize: 14, lineHeight: 20, color: DynamicColors.subTitleTextColor },
  line: { flexDirection: 'row', alignItems: 'baseline', gap: 4 },
  input: {
    flex: 1,
    minWidth: 0,
    minHeight: 52,
    fontSize: 28,
    fontWeight: '600',
    textAlign: 'right',
    color: DynamicColors.titleTextColor,
  },
  unit: { fontSize: 15, lineHeight: 22, color: DynamicColors.subTitleTextColor },
})
