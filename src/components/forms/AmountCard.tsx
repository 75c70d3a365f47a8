/*
 * Shows a label, a number field and its unit in one card. The amount itself lives in the parent:
 * typed text passes through typedNumber with the card's digit limits, goes out by onChange and
 * comes back as value. A half card uses the same layout with smaller texts and gaps, so that two
 * fit in a row.
 */
import { type ReactNode, useRef } from 'react'
import { Pressable, type TextInputInstance, View } from 'react-native'
import { RowArrow } from '@/components/rows/RowArrow'
import { testID } from '@/config/utils/testID'
import { typedNumber } from '@/config/utils/typedNumber'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { TINT_COLOR } from '@/theme/palettes'
import { spacing } from '@/theme/spacing'
import { PlainTextInput } from './PlainTextInput'

interface Props {
  /**
   * Test id of the field, not of the card.
   */
  id: string
  label: string
  icon?: ReactNode
  unit: string
  /**
   * The amount as text, so the field can also be empty; the placeholder then shows.
   */
  value: string
  /** Maximum number of digits before the decimal point. */
  digits: number
  /** Maximum number of digits after the decimal point. */
  decimals?: number
  /**
   * Defaults to '0', which is only displayed: value stays empty.
   */
  placeholder?: string
  /** Colour of the typed amount. */
  color?: string
  hasArrow?: boolean
  /** The card takes half of the width, beside another one. */
  isHalf?: boolean
  /** Text below the field as long as that is empty. */
  tip?: string
  /**
   * Gets the text as typedNumber returns it, not the raw input. The parent has to store it, or the
   * field keeps its old value.
   */
  onChange: (text: string) => void
}

/** A card to type an amount in; a tap anywhere on it focuses the field. */
export function AmountCard({ id, label, unit, value, isHalf, onChange, ...props }: Props) {
  const styles = sheet.useDynamicStyle()
  // Lets a press on the label, the unit or the empty space of the card reach the field.
  const input = useRef<TextInputInstance>(null)
  // The card itself is hidden from screen readers and the tab order, because the field inside
  // already carries the label and would otherwise be met twice. The tip tests the trimmed value,
  // so a text of spaces still counts as empty.
  return (
    <Pressable
      accessible={false}
      tabIndex={-1}
      style={[styles.card, isHalf && styles.half]}
      onPress={() => input.current?.focus()}
    >
      <View style={[styles.line, isHalf && styles.narrowLine]}>
        {props.icon}
        <FontText numberOfLines={1} style={[styles.label, isHalf && styles.small]}>
          {label}
        </FontText>
        <PlainTextInput
          inputRef={input}
          {...testID(id)}
          accessibilityLabel={label}
          inputMode="decimal"
          returnKeyType="done"
          selectTextOnFocus
          placeholder={props.placeholder ?? '0'}
          value={value}
          onChangeText={(text) => onChange(typedNumber(text, props.digits, props.decimals))}
          style={[styles.input, isHalf && styles.halfInput, props.color ? { color: props.color } : undefined]}
        />
        <FontText style={[styles.unit, isHalf && styles.small]}>{unit}</FontText>
        {props.hasArrow && <RowArrow />}
      </View>
      {!!props.tip && !value.trim() && <FontText style={styles.tip}>{props.tip}</FontText>}
    </Pressable>
  )
}

/**
 * Styles for half cards come after the normal ones in the arrays above and override them: an
 * input's minWidth of 40 becomes 32, for example. The minWidth of 0 lets a half card shrink below
 * the width of its content.
 */
const sheet = QStyleSheet.create({
  card: {
    justifyContent: 'center',
    minHeight: 60,
    paddingHorizontal: 18,
    borderRadius: spacing.corner,
    backgroundColor: DynamicColors.cardBackgroundColor,
  },
  half: { flex: 1, minWidth: 0, minHeight: 50, paddingHorizontal: 8, borderRadius: 15 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  narrowLine: { gap: 3 },
  small: { fontSize: 13 },
  label: { flexShrink: 1, fontSize: 16, lineHeight: 24, color: DynamicColors.titleTextColor },
  input: {
    flex: 1,
    minWidth: 40,
    minHeight: 50,
    paddingHorizontal: 0,
    fontSize: 20,
    fontWeight: '600',
    textAlign: 'right',
    color: DynamicColors.titleTextColor,
  },
  halfInput: { minWidth: 32, fontSize: 18 },
  unit: { fontSize: 15, lineHeight: 22, color: DynamicColors.subTitleTextColor },
  tip: { marginBottom: 12, fontSize: 12, lineHeight: 17, color: TINT_COLOR },
})
