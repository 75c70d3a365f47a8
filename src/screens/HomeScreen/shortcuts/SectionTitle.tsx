import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { rhythm } from '@/theme/rhythm'

export const SectionTitle = ({ children }: { children: string }) => (
  <FontText accessibilityRole="header" fontFamily="SHM" style={sheet.useDynamicStyle().title}>
    {children}
  </FontText>
)

const sheet = QStyleSheet.create({
  title: {
    fontSize: 18,
    lineHeight: 24,
    marginTop: rhythm.aboveHeading,
    marginBottom: rhythm.belowHeading,
    marginLeft: rhythm.headingInset,
    color: DynamicColors.titleTextColor,
  },
})
