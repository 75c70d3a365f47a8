/*
 * Draws the heading above a home section and marks it as a header for screen readers; the feeding
 * and explore sections share it, so its margins space both.
 */
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { spacing } from '@/theme/spacing'

export const SectionTitle = ({ children }: { children: string }) => (
  <FontText accessibilityRole="header" fontFamily="SHM" style={sheet.useDynamicStyle().title}>
    {children}
  </FontText>
)

const sheet = QStyleSheet.create({
  title: {
    fontSize: 18,
    lineHeight: 24,
    marginTop: spacing.aboveHeading,
    marginBottom: spacing.belowHeading,
    marginLeft: spacing.headingInset,
    color: DynamicColors.titleTextColor,
  },
})
