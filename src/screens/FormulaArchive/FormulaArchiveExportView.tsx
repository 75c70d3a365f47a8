/*
 * Lays out the archive a second time for the picture, with the timeline and the summary in their
 * export mode. The ref points to the inner view and not to the shifted wrapper, so the offset
 * isn't part of the picture.
 */
import type { Ref } from 'react'
import { useWindowDimensions, View, type ViewInstance } from 'react-native'
import { translate } from '@/config/i18n/translate'
import type { FormulaArchiveRecord } from '@/services/rest/formula'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { spacing } from '@/theme/spacing'
import { FormulaCostSummary, type FormulaFigures } from './FormulaCostSummary'
import { FormulaStageTimeline } from './FormulaStageTimeline'

interface Props extends FormulaFigures {
  /** Gets the view that is saved as a picture. */
  ref: Ref<ViewInstance>
  babyName: string
  items: FormulaArchiveRecord[]
  selectedId?: FormulaArchiveRecord['id']
}

/** The archive as the saved picture shows it. It is drawn outside of the screen, and hidden from screen readers. */
export function FormulaArchiveExportView({ ref, babyName, items, selectedId, ...figures }: Props) {
  const styles = sheet.useDynamicStyle()
  // As wide as the content of the page, which has the same padding on both sides. With a window of
  // 390 and a side of 16 this gives 358: the wrapper starts at -716 and ends at -358, left of the
  // screen.
  const width = useWindowDimensions().width - 2 * spacing.side
  return (
    <View
      pointerEvents="none"
      aria-hidden
      importantForAccessibility="no-hide-descendants"
      style={[styles.aside, { width, left: -2 * width }]}
    >
      <View ref={ref} collapsable={false} style={styles.picture}>
        <FontText fontFamily="SHM" numberOfLines={1} style={styles.title}>
          {translate('{{name}}的奶粉档案', { name: babyName })}
        </FontText>
        <FormulaStageTimeline exportMode items={items} selectedId={selectedId} />
        <FormulaCostSummary exportMode {...figures} />
      </View>
    </View>
  )
}

/**
 * The absolute position keeps the wrapper from taking up room in the page. The picture needs its
 * own background, since the page's background lies outside of the captured view.
 */
const sheet = QStyleSheet.create({
  aside: { position: 'absolute', top: 0 },
  picture: {
    gap: spacing.gap,
    padding: 12,
    borderRadius: spacing.corner,
    backgroundColor: DynamicColors.screenBackground,
  },
  title: {
    marginTop: 8,
    fontSize: 18,
    lineHeight: 26,
    textAlign: 'center',
    color: DynamicColors.titleTextColor,
  },
})
