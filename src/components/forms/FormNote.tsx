import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'

/** A small text in a form: something to know before sending it. */
export const FormNote = ({ text }: { text: string }) => (
  <FontText style={sheet.useDynamicStyle().note}>{text}</FontText>
)

const sheet = QStyleSheet.create({
  note: { marginHorizontal: 8, fontSize: 13, lineHeight: 20, color: DynamicColors.subTitleTextColor },
})
