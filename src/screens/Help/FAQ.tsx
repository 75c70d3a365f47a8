import type { ScreenProps } from '@/screens/screenProps'
import type { FaqQuestion } from '@/services/rest/help'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { HelpPage } from './HelpPage'
import { HtmlText } from './HtmlText'

interface Params {
  question: FaqQuestion
  title?: string
}

/** The editor in which answers are written (Quill) may leave this empty line at the end. */
const EMPTY_END = '<p><br></p>'

/** The answer to one question. */
export default function FAQ({ route }: ScreenProps<Params>) {
  const styles = sheet.useDynamicStyle()
  const { title, question, answer = '' } = route.params?.question ?? {}
  const html = answer.endsWith(EMPTY_END) ? answer.slice(0, -EMPTY_END.length) : answer
  return (
    <HelpPage hasFeedbackButton>
      {!!html && (
        <>
          <FontText accessibilityRole="header" fontFamily="SHM" style={styles.question}>
            {title || question}
          </FontText>
          <HtmlText html={html} />
        </>
      )}
    </HelpPage>
  )
}

FAQ.navigationOptions = ({ route }: ScreenProps<Params>) => ({ title: route.params?.title })

const sheet = QStyleSheet.create({
  question: {
    paddingTop: 20,
    paddingBottom: 8,
    fontSize: 17,
    lineHeight: 25,
    color: DynamicColors.titleTextColor,
  },
})
