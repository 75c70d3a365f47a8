import type { ReactNode } from 'react'
import { View } from 'react-native'
import Animated, { FadeIn, FadeOut, LinearTransition } from 'react-native-reanimated'
import Svg, { Path } from 'react-native-svg'
import { translate } from '@/config/i18n/translate'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QDynamicValue, QStyleSheet } from '@/theme/kit'
import { AiThinkingDots } from './AiThinkingDots'

interface Props {
  loading: boolean
  content?: string | null
}

const spring = LinearTransition.springify().damping(22).stiffness(80)

/** What the server has to say about a baby's records, after some thought. */
export function AiAnalysisCard({ loading, content }: Props) {
  const styles = sheet.useDynamicStyle()
  const accent = brown.useDynamicValue()
  return (
    <Animated.View layout={spring} style={styles.card}>
      <View style={styles.head}>
        <Svg width={20} height={20} viewBox="0 0 24 24">
          <Path d="M11 3c1 5 3 7 8 8-5 1-7 3-8 8-1-5-3-7-8-8 5-1 7-3 8-8z" fill={accent} />
          <Path
            d="M19 15c.4 2 1.2 2.800 3 3-1.800.4-2.600 1.200-3 3-.4-1.800-1.200-2.600-3-3 1.800-.2 2.600-1 3-3z"
            fill={accent}
          />
        </Svg>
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

const State = ({ delay = 0, children }: { delay?: number; children: ReactNode }) => (
  <Animated.View entering={FadeIn.delay(delay)} exiting={FadeOut.duration(150)}>
    {children}
  </Animated.View>
)

const brown = new QDynamicValue('#9D430E', '#FFB27A')
const sheet = QStyleSheet.create({
  card: {
    padding: 18,
    borderRadius: 25,
    overflow: 'hidden',
    backgroundColor: new QDynamicValue('#FFF3EB', '#3A2A20'),
  },
  head: { flexDirection: 'row', alignItems: 'center', gap: 6, marginBottom: 10 },
  title: { fontSize: 15, lineHeight: 22, fontWeight: '600', color: brown },
  text: { fontSize: 13, lineHeight: 20, color: new QDynamicValue('#6B4226', '#F0D9CA') },
  none: { fontSize: 13, lineHeight: 20, color: DynamicColors.subTitleTextColor },
})
