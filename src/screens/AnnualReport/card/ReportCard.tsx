/*
 * Draws the picture of the year's keyword and lays three totals over its lower part. The caller
 * decides width and scale, and the height follows from CARD_RATIO. The outer view carries the
 * caller's ref, so a picture taken of it holds the background and the figures together.
 */
import type { Ref } from 'react'
import { Platform, StyleSheet, View, type ViewInstance } from 'react-native'
import { Picture } from '@/components/pictures/Picture'
import type { AnnualReportRecord } from '@/services/rest/annualReport'
import { FontText } from '@/theme/FontText'
import { lookOf } from './keywords'

/** Width divided by height. */
export const CARD_RATIO = 313 / 508
/** Space between a figure and its label. */
const LABEL_SPACE = Platform.OS === 'ios' ? 4 : -2

/**
 * The ref must point to the native view, as the picture is taken from it.
 */
interface Props {
  ref: Ref<ViewInstance>
  report?: AnnualReportRecord
  width: number
  /** Scale of texts and distances; below 1 on a small card. */
  scale: number
}

/** A card with three totals of the year, which can be saved or shared. */
export function ReportCard({ ref, report, width, scale }: Props) {
  // Without a report the card still renders, with the fallback look and zeros.
  const { card, figures } = lookOf(report?.keywords)
  // Builds one figure with its unit and label. A missing value shows as 0. The unit is nested in
  // the figure's text, so it shares the baseline and inherits the colour.
  const total = (label: string, value: number | undefined, unit: string) => (
    <View style={styles.total}>
      <FontText
        fontFamily="VBD"
        style={{ fontSize: 18 * scale, marginBottom: LABEL_SPACE * scale, color: figures }}
      >
        {value || 0}
        <FontText fontFamily="VBD" style={{ fontSize: 12 * scale }}>{` ${unit}`}</FontText>
      </FontText>
      <FontText fontFamily="VRR" style={[styles.label, { fontSize: 12 * scale }]}>
        {label}
      </FontText>
    </View>
  )
  // collapsable={false} keeps Android from dropping the native view, which the ref needs. The
  // height is rounded to whole units: a width of 277 gives 450.
  return (
    <View
      ref={ref}
      testID="YEARLY_CARD"
      collapsable={false}
      style={[styles.card, { width, height: Math.round(width / CARD_RATIO) }]}
    >
      <Picture source={card()} style={styles.picture} />
      <View style={[styles.totals, { bottom: 40 * scale, left: 20 * scale, right: 20 * scale }]}>
        <View style={[styles.row, { marginBottom: 15 * scale }]}>
          {total('年度总吸乳量', report?.totalMilkVolume, 'mL')}
          <View style={styles.separator} />
          {total('年度总吸乳次数', report?.totalMilkCount, '次')}
        </View>
        <View style={styles.half}>{total('年度总吸乳时长', report?.totalMilkTime, 'min')}</View>
      </View>
    </View>
  )
}

/**
 * The third total takes half the width, which puts it under the first one of the row above.
 */
const styles = StyleSheet.create({
  card: { alignSelf: 'center', borderRadius: 20, overflow: 'hidden', backgroundColor: 'white' },
  picture: { width: '100%', height: '100%' },
  totals: { position: 'absolute' },
  row: { flexDirection: 'row', alignItems: 'center' },
  half: { width: '50%', flexDirection: 'row' },
  total: { flex: 1, alignItems: 'center' },
  label: { color: '#767676' },
  separator: { width: 0.7, height: 25, backgroundColor: '#DEDEDE' },
})
