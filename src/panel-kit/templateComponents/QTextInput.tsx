import { StyleSheet, Text } from 'react-native'
import { PlainTextInput, type PlainTextInputProps } from '@/components/forms/PlainTextInput'
import { ListRow } from '@/components/rows/ListRow'
import { getTheme } from '@/config/templateAccess'
import { window } from '@/theme/windowSize'
import { CommontBox } from './CommontBox'
import { fixedColours } from './colours'

interface Props extends Omit<PlainTextInputProps, 'theme'> {
  title?: string
  /** The field takes the whole row, without a title. */
  fullInput?: boolean
  /** Shows the number of characters below the card. */
  showTextNum?: boolean
}

/** A card with a title and a field. Panels rely on its properties. */
export function QTextInput({ title, fullInput, showTextNum, style, ...props }: Props) {
  const field = (
    <PlainTextInput
      accessibilityLabel={title}
      {...props}
      style={StyleSheet.flatten([styles.field, fullInput && styles.whole, style])}
    />
  )
  return (
    <>
      <CommontBox style={styles.card}>
        <ListRow noBorderBottom style={styles.row} extra={!fullInput && field}>
          {fullInput ? field : title}
        </ListRow>
      </CommontBox>
      {showTextNum && (
        <Text style={styles.count}>
          {props.value?.length ?? 0}/{props.maxLength}
        </Text>
      )}
    </>
  )
}

const styles = StyleSheet.create({
  card: { marginTop: 20, overflow: 'hidden' },
  row: { height: 60, paddingVertical: 0 },
  // Fills the width that the title leaves. Without `width`, browsers give a field a width of its own.
  field: { width: 1, minWidth: '100%', height: 44, fontSize: 16 },
  // Without a title: fills the whole row, which is narrower than the window.
  whole: { width: window.width, minWidth: 0, flexShrink: 1 },
  count: {
    marginTop: 6,
    paddingHorizontal: 38,
    textAlign: 'right',
    color: fixedColours.quiet,
    fontSize: getTheme().fontSize.subText,
  },
})
