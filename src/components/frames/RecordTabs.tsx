/*
 * Gives pages a themed background and a row of tabs. The tabs hold no state: the caller keeps the
 * selected index and gets each choice through the callback, while the segmented control does the
 * drawing.
 */
import type { ReactNode } from 'react'
import { View } from 'react-native'
import { type TextKey, translateAll } from '@/config/i18n/translate'
import { DynamicColors, QDynamicValue, QStyleSheet } from '@/theme/kit'
import { spacing } from '@/theme/spacing'
import { AnimatedSegmentedControl } from './AnimatedSegmentedControl'
import { ANIM_CONTENT_BG } from './motion'

/** Background of pages with records or tabs. */
export const RecordBackground = ({ children }: { children?: ReactNode }) => (
  <View style={sheet.useDynamicStyle().page}>{children}</View>
)

interface TabsProps {
  /** Text keys of the tabs' names. */
  tabs: TextKey[]
  /**
   * Index into `tabs`, as is the one that `onTab` gets.
   */
  tab: number
  onTab: (index: number) => void
  itemHeight?: number
}

export const RecordTabs = ({ tabs, tab, onTab, ...look }: TabsProps) => (
  <AnimatedSegmentedControl
    wrapStyle={{ paddingHorizontal: spacing.side, paddingTop: 8 }}
    options={translateAll(tabs)}
    value={tab}
    onChange={onTab}
    {...look}
  />
)

/**
 * Only the dark value comes from the theme; the other is the constant shared through `motion`.
 */
const sheet = QStyleSheet.create({
  page: { flex: 1, backgroundColor: new QDynamicValue(ANIM_CONTENT_BG, DynamicColors.screenBackground.dark) },
})
