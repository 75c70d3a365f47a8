/*
 * Groups notices into one section per day and renders each as a card under a heading with day and
 * month. It keeps no state: the selection arrives as ids, and the callbacks pass through to the
 * cards unchanged. The optional control sits in the first heading, so it isn't shown while the
 * list is empty.
 */
import dayjs from 'dayjs'
import type { ReactElement, ReactNode } from 'react'
import { SectionList, View } from 'react-native'
import type { Notice } from '@/stores/MessageStore'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { spacing } from '@/theme/spacing'
import { byDay } from './kinds'
import { NoticeMessageItem } from './NoticeMessageItem'

/**
 * `selectData` may hold ids that aren't in `data`; they have no effect here.
 */
interface Props {
  data: readonly Notice[]
  edit: boolean
  selectData: readonly number[]
  onSelect: (id: number) => void
  onItemPress: (notice: Notice) => void
  /** Shown at the right of the first day's heading. */
  control?: ReactNode
  /** Shown when there are no notices. */
  empty: ReactElement
}

/** "01月", "Jan" */
const monthOf = (day: string) => dayjs(day).format('MMM').padStart(3, '0')

/** Notices, grouped by day. */
export function NoticeMessageList({ data, edit, selectData, control, empty, ...actions }: Props) {
  const styles = sheet.useDynamicStyle()
  // Notices of unknown channel types are dropped here, so `empty` can show although `data` has
  // entries. Each day occurs once, which lets the heading find the first section by comparing day
  // strings. Days look like 2024-03-05, and the heading takes the last two characters, 05.
  // `days[0]` exists whenever a heading is rendered.
  const days = byDay(data)
  return (
    <SectionList
      sections={days}
      keyExtractor={({ id }) => String(id)}
      initialNumToRender={5}
      windowSize={4}
      removeClippedSubviews
      stickySectionHeadersEnabled={false}
      contentContainerStyle={styles.content}
      ListEmptyComponent={empty}
      renderSectionHeader={({ section }) => (
        <View style={styles.header}>
          <FontText fontFamily="SHB" style={styles.day}>
            {section.day.slice(-2)}
          </FontText>
          <FontText style={styles.month}>{monthOf(section.day)}</FontText>
          {section.day === days[0].day && control}
        </View>
      )}
      renderItem={({ item }) => (
        <View style={styles.item}>
          <NoticeMessageItem notice={item} edit={edit} selected={selectData.includes(item.id)} {...actions} />
        </View>
      )}
    />
  )
}

/**
 * `month` takes up the free width, which pushes the control to the right edge of the heading.
 */
const sheet = QStyleSheet.create({
  content: { paddingHorizontal: spacing.side, paddingBottom: 40 },
  header: { minHeight: 60, paddingLeft: spacing.headingInset, flexDirection: 'row', alignItems: 'center' },
  day: { fontSize: 23, lineHeight: 32, color: DynamicColors.titleTextColor },
  month: {
    flex: 1,
    marginLeft: 6,
    fontSize: 14,
    lineHeight: 32,
    color: DynamicColors.subTitleTextColor,
  },
  item: { marginBottom: spacing.gap },
})
