import { Image, type StyleProp, View, type ViewStyle } from 'react-native'
import { translate } from '@/config/i18n/translate'
import { settings } from '@/config/settings'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QDynamicValue, QStyleSheet } from '@/theme/kit'
import { rhythm } from '@/theme/rhythm'
import type { GuideStep } from './steps'

interface Props {
  data: GuideStep[]
  noShowStepTtile?: boolean
  /** No line under the picture of a guide's only step. */
  nowShowContentLine?: boolean
  /** Of each card. */
  stepStyle?: StyleProp<ViewStyle>
  /** Of a guide's only step. */
  wrapperViewStyle?: StyleProp<ViewStyle>
}

const MOST_WORDS = 10

function stepTitle(position: number, count: number) {
  const num = count > MOST_WORDS ? position : translate(`NUM_${position}`)
  return translate('STEP_NUM', { num })
}

/** A guide: a card for each step; of an only step just the picture, as its text is the page's own. */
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
  return data.map((step, index) => (
    <View key={index} style={[styles.card, look.stepStyle]}>
      {!noShowStepTtile && <FontText style={styles.title}>{stepTitle(index + 1, data.length)}</FontText>}
      {step.renderBox?.() ?? (
        <>
          {!!step.tips && <FontText style={styles.text}>{step.tips}</FontText>}
          <GuidePicture step={step} />
        </>
      )}
    </View>
  ))
}

/** Pictures that were uploaded to the developers' site are kept in the storage behind it. */
export function guidePicture(address: string) {
  const { site, storage } = settings.guideStorage
  return address.startsWith(site) ? storage + address.slice(site.length) : address
}

function GuidePicture({ step: { image, darkImage }, isLarge }: { step: GuideStep; isLarge?: boolean }) {
  const styles = sheet.useDynamicStyle()
  const uri = new QDynamicValue(image, darkImage || image).useDynamicValue()
  if (!uri) return null
  return (
    <Image
      accessible={false}
      resizeMode="contain"
      source={{ uri: guidePicture(uri) }}
      style={[styles.picture, isLarge && styles.large]}
    />
  )
}

const sheet = QStyleSheet.create({
  card: {
    gap: 8,
    padding: 18,
    borderRadius: rhythm.corner,
    backgroundColor: DynamicColors.cardBackgroundColor,
  },
  title: { fontSize: 13, lineHeight: 18, color: DynamicColors.subTitleTextColor },
  text: { fontSize: 16, lineHeight: 24, color: DynamicColors.titleTextColor },
  picture: { width: '100%', height: 130 },
  large: { height: 220 },
  line: { height: 1, marginTop: 12, backgroundColor: DynamicColors.borderBottomColor },
})
