import { View } from 'react-native'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { Row, type RowProps } from './Card'

interface Props extends RowProps {
  isCurrent: boolean
}

/** A row of a card as a radio button: one row is chosen at a time. */
export function CurrentRow({ isCurrent, ...row }: Props) {
  const styles = sheet.useDynamicStyle()
  return (
    <Row {...row} accessibilityRole="radio" aria-checked={isCurrent} hasArrow={false}>
      {isCurrent && <View style={styles.dot} />}
    </Row>
  )
}

const sheet = QStyleSheet.create({
  dot: { width: 16, height: 16, borderRadius: 8, backgroundColor: DynamicColors.tintColor },
})
