import type { ReactNode } from 'react'
import { ScrollView, View } from 'react-native'
import { DynamicColors, QDynamicValue, QStyleSheet } from '@/theme/kit'
import { spacing } from '@/theme/spacing'

interface Props {
  /** The title above the card, a `StepHeader`. */
  header?: ReactNode
  /** Below the scrolling content. */
  footer?: ReactNode
  children: ReactNode
}

/** One step of adding an appliance: a grey card on a white page. */
export function StepPage({ header, footer, children }: Props) {
  const styles = sheet.useDynamicStyle()
  return (
    <View style={styles.page}>
      <ScrollView contentContainerStyle={!header && styles.untitled}>
        {header}
        <View style={styles.card}>{children}</View>
      </ScrollView>
      {footer}
    </View>
  )
}

const sheet = QStyleSheet.create({
  page: { flex: 1, backgroundColor: DynamicColors.normalBackgroundColor },
  untitled: { paddingTop: 20 },
  card: {
    marginHorizontal: spacing.side,
    paddingVertical: 8,
    borderRadius: 10,
    backgroundColor: new QDynamicValue('#F4F4F4', '#232323'),
  },
})
