/*
 * Draws a centred primary button with an icon and a label, which opens the Feedback screen. The
 * `text` property serves both as the key of the label's translation and as the test ID, so
 * changing it affects what is shown and what tests look for.
 */
import { useNavigation } from '@react-navigation/native'
import { View } from 'react-native'
import { actionColour } from '@/components/Card'
import { QButton } from '@/components/QButton'
import { Drawing } from '@/components/SvgIcon'
import { translate } from '@/config/i18n/translate'
import type { ScreenProps } from '@/navigation/screenProps'
import { FontText } from '@/theme/FontText'
import { QStyleSheet } from '@/theme/kit'

/** Leads to the form for whoever found no answer. */
export function FeedbackButton({ text }: { text: 'FEED_BACK' | 'FEEDBACK_QUESTION' }) {
  // The cast gives `navigate` the type that screens get with their props. As it goes through
  // `unknown`, TypeScript doesn't check that the two types agree.
  const navigation = useNavigation() as unknown as ScreenProps['navigation']
  const styles = sheet.useDynamicStyle()
  return (
    <QButton
      primary
      testId={text}
      style={styles.button}
      text={
        <View style={styles.content}>
          <Drawing name="HelpEdit" width={18} height={18} fill={actionColour.useDynamicValue()} />
          <FontText style={styles.text}>{translate(text)}</FontText>
        </View>
      }
      onPress={() => navigation.navigate('Feedback')}
    />
  )
}

const sheet = QStyleSheet.create({
  button: { alignSelf: 'center', minWidth: '50%', paddingHorizontal: 20, marginHorizontal: 0 },
  content: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  text: { flexShrink: 1, fontSize: 16, lineHeight: 20, color: actionColour },
})
