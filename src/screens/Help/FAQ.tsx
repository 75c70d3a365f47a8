import { Card, CardPage } from '@/components/Card'
import { translate } from '@/config/i18n/translate'
import type { ScreenProps } from '@/navigation/screenProps'
import type { FaqQuestion } from '@/services/rest/help'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { FeedbackButton } from './FeedbackButton'
import { HtmlText } from './HtmlText'

interface Params {
  question: FaqQuestion
  title?: string
}

/** The editor leaves an empty line at the end. */
const EMPTY_END = '<p><br></p>'

/** One question's answer. */
export default function FAQ({ route }: ScreenProps<Params>) {
  const styles = sheet.useDynamicStyle()
  const { title, question, answer = '' } = route.params?.question ?? {}
  const html = answer.endsWith(EMPTY_END) ? answer.slice(0, -EMPTY_END.length) : answer
  return (
    <CardPage footer={<FeedbackButton text="FEEDBACK_QUESTION" />}>
      {!!html && (
        <Card style={styles.card}>
          <FontText accessibilityRole="header" fontFamily="SHM" style={styles.question}>
            {title || question}
          </FontText>
          <HtmlText html={html} />
        </Card>
      )}
    </CardPage>
  )
}

FAQ.navigationOptions = ({ route }: ScreenProps<Params>) => ({
  title: route.params?.title || translate('使用帮助'),
})

const sheet = QStyleSheet.create({
  card: { paddingHorizontal: 18 },
  question: { paddingVertical: 16, fontSize: 17, lineHeight: 25, color: DynamicColors.titleTextColor },
})
