/*
 * Shows a labelled field for several lines of text, in which the whole card is the touch target: a
 * press anywhere on it focuses the input through a ref. The text itself lives in the parent, which
 * passes `value` and gets each edit through `onChange`.
 */
import { useRef } from 'react'
import { Pressable, type TextInputInstance } from 'react-native'
import { PlainTextInput } from '@/components/forms/PlainTextInput'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { spacing } from '@/theme/spacing'

interface Props {
  label: string
  value: string
  onChange: (text: string) => void
}

/** A card for a few words about a feeding. */
export function RemarkCard({ label, value, onChange }: Props) {
  const styles = sheet.useDynamicStyle()
  const input = useRef<TextInputInstance>(null)
  // The card is neither an accessibility element nor a tab stop, because the input inside already
  // carries the label; otherwise the same field would be reached twice.
  return (
    <Pressable accessible={false} tabIndex={-1} style={styles.card} onPress={() => input.current?.focus()}>
      <FontText style={styles.label}>{label}</FontText>
      <PlainTextInput
        inputRef={input}
        {...testID('REMARK')}
        accessibilityLabel={label}
        multiline
        placeholder={translate('宝宝今天胃口很好...')}
        value={value}
        onChangeText={onChange}
        style={styles.input}
      />
    </Pressable>
  )
}

const sheet = QStyleSheet.create({
  card: {
    paddingVertical: 14,
    paddingHorizontal: 18,
    borderRadius: spacing.corner,
    backgroundColor: DynamicColors.cardBackgroundColor,
  },
  label: { fontSize: 14, lineHeight: 20, color: DynamicColors.subTitleTextColor },
  input: {
    minHeight: 64,
    paddingTop: 8,
    fontSize: 16,
    lineHeight: 24,
    textAlignVertical: 'top',
    color: DynamicColors.titleTextColor,
  },
})
