/*
 * Shows the sums of a period as three figures in a row, separated by thin rules. The values come
 * in as props and are only formatted here; a list pairs each with its unit and label, and one loop
 * renders them all. The index staggers their appearance, and the generation is passed on to the
 * animated items.
 */
import { Fragment } from 'react'
import { View } from 'react-native'
import { type TextKey, translate } from '@/config/i18n/translate'
import { formatMilk } from '@/services/records/labels'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QDynamicValue, QStyleSheet } from '@/theme/kit'
import { tavemiTheme } from '@/theme/palettes'
import { StaggerRevealItem } from '../components/StaggerRevealItem'

interface Props {
  /** Undefined until the records have loaded. */
  totalMilkVolume?: number
  /**
   * A number of pumpings, not an amount, though it goes through the same formatter as the others.
   */
  totalMilkCount?: number
  totalTimeMin?: number
  generation?: number
}

/** Three figures for the period: amount, number and duration of pumpings. */
export function SuckStatsSummary({ totalMilkVolume, totalMilkCount, totalTimeMin, generation }: Props) {
  const styles = sheet.useDynamicStyle()
  // The order here is the order on the screen. The label is also the React key, so no two figures
  // may share one.
  const figures: { value?: number; unit: string; label: TextKey }[] = [
    { value: totalMilkVolume, unit: 'mL', label: '总吸乳量' },
    { value: totalMilkCount, unit: translate('次'), label: '总吸乳次数' },
    { value: totalTimeMin, unit: 'min', label: '总时长' },
  ]
  // A rule precedes each figure but the first, so three figures get two rules. Only undefined
  // becomes "--": a real sum of 0 is still formatted as a number.
  return (
    <View style={styles.row}>
      {figures.map(({ value, unit, label }, index) => (
        <Fragment key={label}>
          {index > 0 && <View style={styles.rule} />}
          <StaggerRevealItem index={index} generation={generation} style={styles.figure}>
            <View style={styles.value}>
              <FontText fontFamily="MSD" numberOfLines={1} style={styles.number}>
                {value === undefined ? '--' : formatMilk(value)}
              </FontText>
              <FontText style={styles.text}>{unit}</FontText>
            </View>
            <FontText numberOfLines={2} style={styles.text}>
              {translate(label)}
            </FontText>
          </StaggerRevealItem>
        </Fragment>
      ))}
    </View>
  )
}

const sheet = QStyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', paddingVertical: 8 },
  rule: { width: 0.5, height: 40, backgroundColor: '#D8D8D8' },
  figure: { flexGrow: 1, flexShrink: 1, alignItems: 'center', paddingHorizontal: 4 },
  value: { flexDirection: 'row', alignItems: 'baseline', gap: 3 },
  number: {
    fontSize: 24,
    lineHeight: 32,
    color: new QDynamicValue('#2B2B2B', DynamicColors.titleTextColor.dark),
  },
  text: { fontSize: 12, lineHeight: 17, textAlign: 'center', color: tavemiTheme.DARK_GARY_COLOR },
})
