import { Platform, View } from 'react-native'
import type { ScreenProps } from '@/screens/screenProps'
import type { FaqQuestion } from '@/services/rest/help'
import { spacing } from '@/theme/spacing'
import { HelpPage } from './HelpPage'
import { HtmlText } from './HtmlText'

interface Params {
  question: FaqQuestion
  title?: string
}

const SIDE = Platform.OS === 'ios' ? 15 : 26

/** The editor in which answers are written (Quill) may leave this empty line at the end. */
const EMPTY_END = '<p><br></p>'

/** The answer to one question. */
export default function FAQ({ route }: ScreenProps<Params>) {
  const { answer = '' } = route.params?.question ?? {}
  const html = answer.endsWith(EMPTY_END) ? answer.slice(0, -EMPTY_END.length) : answer
  return (
    <HelpPage hasFeedbackButton>
      {!!html && (
        <View style={{ marginHorizontal: SIDE - spacing.side }}>
          <HtmlText html={html} />
        </View>
      )}
    </HelpPage>
  )
}

FAQ.navigationOptions = ({ route }: ScreenProps<Params>) => ({ title: route.params?.title })
