/*
 * Draws a text as a section's heading; its style, with the theme's title colour, comes from a hook
 * during rendering.
 */
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'

export const SectionTitle = ({ children }: { children: string }) => (
  <FontText fontFamily="SHM" style={sheet.useDynamicStyle().title}>
    {children}
  </FontText>
)

const sheet = QStyleSheet.create({
  title: {
    fontSize: 18,
    lineHeight: 26,
    marginLeft: 4,
    marginBottom: 10,
    color: DynamicColors.titleTextColor,
  },
})
