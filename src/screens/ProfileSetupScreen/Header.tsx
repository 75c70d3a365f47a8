/*
 * Draws the top of the wizard: the bar with the back and skip buttons, a title, the step counter
 * and a row of progress segments. The step comes in as a plain number and is used twice, at once
 * in the counter text and gradually in the segments, through one animated value that they share.
 * The header keeps no page state, so going back is left to whoever passes `navigation`.
 */
import { Animated, StyleSheet, TouchableOpacity, useWindowDimensions, View } from 'react-native'
import { HeaderBackButton } from '@/components/buttons/HeaderBackButton'
import { translate } from '@/config/i18n/translate'
import { skipProfileSetup } from '@/services/account/profileSetupGate'
import { FontText } from '@/theme/FontText'
import { colours } from './look'
import { useTransition } from './useTransition'

interface Props {
  /**
   * Just this one method is needed, so the wizard can hand in its own `goBack`, which moves
   * between its pages before it leaves the screen.
   */
  navigation: { goBack(): void }
  step: number
  /**
   * Also sets how many segments are drawn.
   */
  total?: number
  rightLabel: string
  /**
   * An empty view then takes the button's place, because the bar spreads its children apart and a
   * lone skip button would move to the left.
   */
  hideBack?: boolean
}

const STEP_COLOUR = '#FF7A2A'

/** Header of the wizard: the current step, a way back, and a button to skip the rest. */
export function Header({ navigation, step, total = 3, rightLabel, hideBack }: Props) {
  // "|" stands in for the step so that the translated sentence can be cut there and the number
  // styled by itself. With a total of 3 the text as written here gives "第 " and " 步 / 共 3 步". A
  // translation must therefore contain the step once and no "|" of its own.
  const [before, after] = translate('第 {{step}} 步 / 共 {{total}} 步', { step: '|', total }).split('|')
  // Segment i fills while this value goes from i to i + 1. Halfway from step 1 to step 2 it is
  // 1.5: the first segment is full, the second half full, the third empty.
  const progress = useTransition(step, 480)
  // On small phones the title makes room for the fields and the keyboard.
  const hasRoom = useWindowDimensions().height >= 600
  return (
    <View style={styles.header}>
      <View style={styles.bar}>
        {hideBack ? <View /> : <HeaderBackButton color={colours.text} onPress={navigation.goBack} />}
        <TouchableOpacity
          accessibilityRole="button"
          style={styles.skipArea}
          onPress={() => skipProfileSetup()}
        >
          <FontText style={styles.skip}>{translate('跳过')}</FontText>
        </TouchableOpacity>
      </View>
      {hasRoom && (
        <FontText
          style={styles.title}
        >{`${translate('完善喂养信息')}\n${translate('开启您的智慧喂养')}`}</FontText>
      )}
      <View style={styles.line}>
        <FontText style={styles.small}>
          {before}
          <FontText style={styles.step}>{step}</FontText>
          {after}
        </FontText>
        <FontText style={[styles.small, styles.right]}>{rightLabel}</FontText>
      </View>
      <View style={styles.segments}>
        {Array.from({ length: total }, (_, i) => (
          <View key={i} style={styles.track}>
            <Animated.View
              style={[
                styles.fill,
                {
                  width: progress.interpolate({
                    inputRange: [i, i + 1],
                    outputRange: ['0%', '100%'],
                    extrapolate: 'clamp',
                  }),
                },
              ]}
            />
          </View>
        ))}
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  header: { paddingHorizontal: 20, paddingBottom: 16 },
  bar: { height: 48, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  skipArea: { height: 48, marginRight: -10, paddingHorizontal: 10, justifyContent: 'center' },
  skip: { fontSize: 15, lineHeight: 21, color: colours.grey },
  title: {
    marginTop: 4,
    marginBottom: 18,
    fontSize: 24,
    lineHeight: 34,
    fontWeight: '600',
    color: colours.text,
  },
  line: { flexDirection: 'row', justifyContent: 'space-between', marginBottom: 10 },
  small: { fontSize: 13, lineHeight: 18, color: colours.grey },
  right: { flexShrink: 1, textAlign: 'right' },
  step: { fontSize: 15, fontWeight: '600', color: STEP_COLOUR },
  segments: { flexDirection: 'row', gap: 6 },
  track: { flex: 1, height: 4, borderRadius: 2, overflow: 'hidden', backgroundColor: '#FFE2D0' },
  fill: { height: 4, borderRadius: 2, backgroundColor: STEP_COLOUR },
})
