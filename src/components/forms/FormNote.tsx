import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'

/** What one should know before sending a form. */
export const FormNote = ({ text }: { text: string }) => (
  <FontText style={sheet.useDynamicStyle().note}>{text}</FontText>
)

const sheet = QStyleSheet.create({
  note: { marginHorizontal: 8, fontSize: 13, lineHeight: 20, color: DynamicColors.subTitleTextColor },
})
