import { Image, type StyleProp, View, type ViewStyle } from 'react-native'
import { type TextKey, translate } from '@/config/i18n/translate'
import { settings } from '@/config/settings'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QDynamicValue, QStyleSheet } from '@/theme/kit'
import { spacing } from '@/theme/spacing'
import type { GuideStep } from './steps'

interface Props {
  data: GuideStep[]
  noShowStepTtile?: boolean
  /** No line under the picture of a guide's only step. */
  nowShowContentLine?: boolean
  /** Style of each card. */
  stepStyle?: StyleProp<ViewStyle>
  /** Style of a guide's only step. */
  wrapperViewStyle?: StyleProp<ViewStyle>
}

const WORDS: TextKey[] = [
  'NUM_1',
  'NUM_2',
  'NUM_3',
  'NUM_4',
  'NUM_5',
  'NUM_6',
  'NUM_7',
  'NUM_8',
  'NUM_9',
  'NUM_10',
]

function stepTitle(position: number, count: number) {
  const num = count > WORDS.length ? position : translate(WORDS[position - 1])
  return translate('STEP_NUM', { num })
}

/** A guide with a card for each step. A single step only shows its picture, since the page shows its text. */
export function StepGuideList({ data, noShowStepTtile, nowShowContentLine, ...look }: Props) {
  const styles = sheet.useDynamicStyle()
  if (data.length === 1) {
    const [step] = data
    return (
      <View style={look.wrapperViewStyle}>
        {step.renderBox?.() ?? (
          <>
            <GuidePicture step={step} isLarge />
            {!nowShowContentLine && <View style={styles.line} />}
          </>
        )}
      </View>
    )
  }
  return data.map((step, index) => {
    const title = noShowStepTtile ? undefined : stepTitle(index + 1, data.length)
    return (
      <View key={index} style={[styles.card, look.stepStyle]}>
        {step.renderBox ? (
          <>
            {!!title && <FontText style={styles.title}>{title}</FontText>}
            {step.renderBox()}
          </>
        ) : (
          <GuideLine title={title} step={step} />
        )}
      </View>
    )
  })
}

/** Text and picture side by side, so that a phone shows all of a guide at once. */
export function GuideLine({ title, step }: { title?: string; step: GuideStep }) {
  const styles = sheet.useDynamicStyle()
  const isPicture = !step.tips
  return (
    <View style={!isPicture && styles.row}>
      <View style={!isPicture && styles.texts}>
        {!!title && <FontText style={styles.title}>{title}</FontText>}
        {!isPicture && <FontText style={styles.text}>{step.tips}</FontText>}
      </View>
      <GuidePicture step={step} isLarge={isPicture} />
    </View>
  )
}

/** The address to load a picture from. The developers' site keeps its pictures in a storage with another address. */
export function pictureAddress(address: string) {
  const { site, storage } = settings.guideStorage
  return address.startsWith(site) ? storage + address.slice(site.length) : address
}

export function GuidePicture({
  step: { image, darkImage },
  isLarge,
}: {
  step: GuideStep
  isLarge?: boolean
}) {
  const styles = sheet.useDynamicStyle()
  const uri = new QDynamicValue(image, darkImage || image).useDynamicValue()
  if (!uri) return null
  return (
    <Image
      accessible={false}
      resizeMode="contain"
      source={{ uri: pictureAddress(uri) }}
      style={[styles.picture, isLarge && styles.large]}
    />
  )
}

const sheet = QStyleSheet.create({
  card: {
    gap: 4,
    paddingHorizontal: 18,
    paddingVertical: 14,
    borderRadius: spacing.corner,
    backgroundColor: DynamicColors.cardBackgroundColor,
  },
  title: { fontSize: 13, lineHeight: 18, color: DynamicColors.subTitleTextColor },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  texts: { flex: 1, minWidth: 0, gap: 4 },
  text: { fontSize: 16, lineHeight: 24, color: DynamicColors.titleTextColor },
  picture: { width: '30%', height: 'auto', maxWidth: 160, aspectRatio: 320 / 220 },
  large: { width: '100%', maxWidth: 400, alignSelf: 'center' },
  line: { height: 1, marginTop: 12, backgroundColor: DynamicColors.borderBottomColor },
})
