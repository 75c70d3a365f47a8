import type { ReactNode } from 'react'
import { View } from 'react-native'
import Animated, { FadeIn, FadeOut, LinearTransition } from 'react-native-reanimated'
import { translate } from '@/config/i18n/translate'
import { BROWN_TEXT } from '@/theme/colours'
import { FontText } from '@/theme/FontText'
import { QDynamicValue, QStyleSheet } from '@/theme/kit'
import { tavemiTheme } from '@/theme/palettes'
import { AiSpark } from './AiSpark'
import { AiThinkingDots } from './AiThinkingDots'

interface Props {
  loading: boolean
  content?: string | null
}

/** Layout animation of a card that changes its height, and of the cards below it. */
export const spring = LinearTransition.springify().damping(22).stiffness(80)

/** A card with the server's AI analysis of a baby's records. */
export function AiAnalysisCard({ loading, content }: Props) {
  const styles = sheet.useDynamicStyle()
  return (
    <Animated.View layout={spring} style={styles.card}>
      <View style={styles.head}>
        <AiSpark />
        <FontText style={styles.title}>{translate('AI 智能分析')}</FontText>
      </View>
      {loading ? (
        <State key="loading">
          <AiThinkingDots />
        </State>
      ) : (
        <State key={content || 'none'} delay={100}>
          <FontText style={content ? styles.text : styles.none}>
            {content || translate('暂无分析内容')}
          </FontText>
        </State>
      )}
    </Animated.View>
  )
}

interface StateProps {
  delay?: number
  /** Shown without fading in: there was no state before this one. */
  isFirst?: boolean
  children: ReactNode
}

/** One state of a card, such as "loading"; it fades into the next one. */
export const State = ({ delay = 0, isFirst, children }: StateProps) => (
  <Animated.View entering={isFirst ? undefined : FadeIn.delay(delay)} exiting={FadeOut.duration(150)}>
    {children}
  </Animated.View>
)

const sheet = QStyleSheet.create({
  card: {
    padding: 18,
    borderRadius: 25,
    overflow: 'hidden',
    backgroundColor: new QDynamicValue('#FFF3EB', '#3A2A20'),
  },
  head: { flexDirection: 'row', alignItems: 'center', gap: 6, marginBottom: 10 },
  title: { fontSize: 15, lineHeight: 22, fontWeight: '600', color: BROWN_TEXT },
  text: { fontSize: 13, lineHeight: 20, color: new QDynamicValue('#6B4226', '#F0D9CA') },
  none: { fontSize: 13, lineHeight: 20, color: tavemiTheme.DARK_GARY_COLOR },
})
