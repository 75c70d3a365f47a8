/*
 * Derives what the page shows from `state` and `milestone`. ConnectProgress hands both on to
 * ProgressRing, gets the state of each row from `stepsOf` and picks the heading. Title holds the
 * only local state, the text that is still visible while it fades. `onFull` is merely passed
 * through, so leading on after a success is up to the caller.
 */
import { type ComponentProps, useEffect, useState } from 'react'
import { ScrollView, View } from 'react-native'
import Animated from 'react-native-reanimated'
import { PageBackgroundLayer } from '@/components/frames/PageBackgroundLayer'
import { Card } from '@/components/rows/Card'
import { type TextKey, translate } from '@/config/i18n/translate'
import { ConfigState } from '@/services/onboarding/types'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { spacing } from '@/theme/spacing'
import { ProgressRing } from './ProgressRing'
import { StepRow } from './StepRow'
import { stepsOf } from './steps'

/**
 * The inherited props go to ProgressRing as they are; only the three texts are used here.
 */
interface Props extends ComponentProps<typeof ProgressRing> {
  connecting: TextKey
  connected: TextKey
  hint: TextKey
}

/** The progress of an appliance that is being added: a ring, a title and the steps. */
export function ConnectProgress({ connecting, connected, hint, ...progress }: Props) {
  const styles = sheet.useDynamicStyle()
  const { state, milestone } = progress
  const steps = stepsOf(state, milestone)
  // Rows take their label by index, so `stepsOf` must not return more steps than there are labels.
  const labels: TextKey[] = ['发现智能设备', connected, '正在关联云端服务']
  // Used by milestone until the outcome is known: 0 and 1 pick the first two, and 2 or more stays
  // on the last.
  const under: TextKey[] = ['正在发现智能设备...', connecting, '正在关联云端...']
  const title =
    state === ConfigState.Success
      ? '连接成功'
      : state === ConfigState.Failure
        ? '连接失败'
        : under[Math.min(milestone, 2)]
  return (
    <View style={styles.page}>
      <PageBackgroundLayer />
      <ScrollView contentContainerStyle={styles.content}>
        <ProgressRing {...progress} />
        <Title text={title} />
        <FontText style={styles.hint}>{translate(hint)}</FontText>
        <View style={styles.steps}>
          <Card style={{ borderRadius: 16 }}>
            {steps.map((step, i) => (
              <StepRow key={labels[i]} state={step} label={translate(labels[i])} />
            ))}
          </Card>
        </View>
      </ScrollView>
    </View>
  )
}

/**
 * This is both the length of the fade and the delay of the swap, so that the text changes just
 * when it has become invisible.
 */
const FADE_OUT = 140
const FADE_IN = 220

/** Fades the old text out before the new one appears. */
function Title({ text }: { text: TextKey }) {
  const styles = sheet.useDynamicStyle()
  const [shown, show] = useState(text)
  // If the text changes again within 140 ms, the cleanup drops the pending swap and only the
  // latest text appears.
  useEffect(() => {
    const timer = setTimeout(() => show(text), FADE_OUT)
    return () => clearTimeout(timer)
  }, [text])
  const isLeaving = shown !== text
  return (
    <Animated.View
      accessibilityLiveRegion="polite"
      style={{
        opacity: isLeaving ? 0 : 1,
        transitionProperty: 'opacity',
        transitionDuration: isLeaving ? FADE_OUT : FADE_IN,
      }}
    >
      <FontText style={styles.title}>{translate(shown)}</FontText>
    </Animated.View>
  )
}

const sheet = QStyleSheet.create({
  page: { flex: 1 },
  content: { alignItems: 'center', paddingHorizontal: spacing.side, paddingTop: 12, paddingBottom: 40 },
  title: {
    marginTop: 12,
    fontSize: 20,
    lineHeight: 28,
    fontWeight: '600',
    textAlign: 'center',
    color: DynamicColors.titleTextColor,
  },
  hint: {
    marginTop: 8,
    marginBottom: 20,
    fontSize: 14,
    lineHeight: 21,
    textAlign: 'center',
    color: DynamicColors.subTitleTextColor,
  },
  steps: { alignSelf: 'stretch' },
})
