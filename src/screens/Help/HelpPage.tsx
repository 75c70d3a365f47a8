/*
 * Lays out a help page as a scrolling area for the children and, on request, a panel with a
 * feedback button below it. The panel stands beside the scroll view and not within it, so it stays
 * in sight while long content moves, and takes up room of its own instead of covering the last
 * lines.
 */
import { useNavigation } from '@react-navigation/native'
import type { ReactNode } from 'react'
import { ScrollView, View } from 'react-native'
import { QButton } from '@/components/buttons/QButton'
import { translate } from '@/config/i18n/translate'
import { DynamicColors, QDynamicValue, QStyleSheet } from '@/theme/kit'
import { TINT_COLOR } from '@/theme/palettes'
import { spacing } from '@/theme/spacing'

interface Props {
  hasFeedbackButton?: boolean
  children: ReactNode
}

/** The frame of all help pages. */
export function HelpPage({ hasFeedbackButton, children }: Props) {
  const styles = sheet.useDynamicStyle()
  return (
    <View style={styles.page}>
      <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={styles.content}>
        {children}
      </ScrollView>
      {hasFeedbackButton && <ReportPanel />}
    </View>
  )
}

function ReportPanel() {
  // Taken from the hook, so `HelpPage` needs no navigation property; a page with this panel must
  // therefore be rendered inside a navigator.
  const navigation = useNavigation()
  const styles = sheet.useDynamicStyle()
  return (
    <View style={styles.panel}>
      <QButton
        testId="FEEDBACK_QUESTION"
        text={translate('FEEDBACK_QUESTION')}
        style={styles.report}
        onPress={() => navigation.navigate('Feedback')}
      />
    </View>
  )
}

/**
 * `flexGrow` lets short content fill the visible height, while longer content can still grow
 * beyond it and scroll.
 */
const sheet = QStyleSheet.create({
  page: { flex: 1, backgroundColor: DynamicColors.cardBackgroundColor },
  content: { flexGrow: 1, paddingHorizontal: spacing.side, paddingBottom: 10 },
  panel: {
    paddingVertical: 16,
    borderTopLeftRadius: 20,
    borderTopRightRadius: 20,
    backgroundColor: DynamicColors.cardBackgroundColor,
    boxShadow: new QDynamicValue('0px -4px 12px rgba(0, 0, 0, 0.08)', '0px -4px 12px rgba(0, 0, 0, 0.5)'),
  },
  report: { backgroundColor: TINT_COLOR },
})
