/*
 * Turns the records of a paged list into a flat sequence of day headings and rows, and draws it
 * with a `FlatList`. The parent supplies the rows' look as `Card` and the handlers for adding,
 * editing and deleting; nothing is deleted here. Rows are memoised, so each value that may change
 * their look has to reach them as a prop. The first rows slide in once, which is remembered by key
 * for as long as the list is mounted.
 */
import type { Dayjs } from 'dayjs'
import { observer } from 'mobx-react'
import { type ComponentType, memo, type ReactNode, useEffect, useMemo, useRef } from 'react'
import { FlatList, TouchableOpacity, View } from 'react-native'
import Animated, { useAnimatedStyle, useSharedValue, withDelay, withSpring } from 'react-native-reanimated'
import { LIST_ROW_REVEAL_SPRING, USE_CONTENT_OPACITY } from '@/components/frames/motion'
import { useLatest } from '@/components/hooks/useLatest'
import { useToday } from '@/components/hooks/useToday'
import { pagesIn, RefreshSign } from '@/components/loading/LoadState'
import { Picture } from '@/components/pictures/Picture'
import { SwipeAction } from '@/components/rows/SwipeAction'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import { formatDateGroupLabel } from '@/services/records/labels'
import type { PagedList } from '@/stores/PagedList'
import { onCardColour } from '@/theme/colours'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { TINT_COLOR, tavemiTheme } from '@/theme/palettes'
import { spacing } from '@/theme/spacing'

/**
 * The least a record needs here: `id` makes its key and must be unique in the list, `date` decides
 * its order and its heading.
 */
interface Dated {
  id: number
  date: Dayjs
}
/**
 * The list draws a row if `record` is set and a heading otherwise.
 */
interface Line<R> {
  key: string
  /** A record; the heading of a day has a `title` instead. */
  record?: R
  title?: string
}

/** Newest records first, each day under one heading, also if its records came on two pages. */
function linesOf<R extends Dated>(records: R[]) {
  const lines: Line<R>[] = []
  let last = ''
  // Sorts a copy, since `sort` works in place and would reorder the rows of the list itself.
  // Sorting comes first because a heading is added wherever the day changes: unsorted records of
  // one day could get several headings with the same key.
  for (const record of [...records].sort((one, other) => other.date.valueOf() - one.date.valueOf())) {
    const day = record.date.format('YYYY-MM-DD')
    // Records 1 (6 March, 09:00), 2 (5 March, 20:00) and 3 (6 March, 07:00) become the heading of
    // 6 March, 1, 3, the heading of 5 March, 2. The prefixes `h-` and `i-` keep the keys of
    // headings and records apart.
    if (day !== last) lines.push({ key: `h-${day}`, title: formatDateGroupLabel(record.date) })
    last = day
    lines.push({ key: `i-${record.id}`, record })
  }
  return lines
}

interface Actions<R> {
  onEditRecord: (record: R) => void
  onDelete: (record: R) => void
}

interface Props<R, A> extends Actions<R> {
  list: PagedList<R>
  /** Text shown when there are no records. */
  empty: string
  /** Draws a record; `about` is what it needs to know about the appliances. */
  Card: ComponentType<{ record: R; about: A }>
  about: A
  /**
   * While this is set, the row of the record with this id has its swipe action disabled.
   */
  deletingId?: number
  onAddPress: () => void
}

/** List of records by day. They can be added, opened, and deleted by a swipe. */
export const RecordList = observer(function RecordList<R extends Dated, A>(props: Props<R, A>) {
  const { list, Card, about, deletingId } = props
  const styles = sheet.useDynamicStyle()
  const today = useToday()
  // `today` isn't used by `linesOf` directly, but the headings depend on the current day and would
  // be out of date after midnight without it.
  const lines = useMemo(() => linesOf(list.rows), [list.rows, today])
  // Rows look up the handlers in `current` when they are pressed, so they don't need the handlers
  // themselves as props, which would redraw them whenever the parent passes new functions.
  const actions = useLatest<Actions<R>>(props)
  // Lives in the list and not in the rows, because `FlatList` unmounts rows that are scrolled far
  // away and a row would forget that it has been shown.
  const revealed = useRef(new Set<string>()).current
  return (
    <View style={styles.page}>
      <View style={styles.head}>
        <FontText style={styles.title}>{translate('历史记录')}</FontText>
        <RefreshSign of={list} />
        <TouchableOpacity
          accessibilityRole="button"
          {...testID('ADD_RECORD')}
          accessibilityLabel={translate('手动记录数据')}
          hitSlop={10}
          style={styles.add}
          onPress={props.onAddPress}
        >
          <Picture source={require('@/assets/images/add.png')} style={styles.plus} />
        </TouchableOpacity>
      </View>
      <FlatList
        data={lines}
        keyExtractor={({ key }) => key}
        contentContainerStyle={styles.lines}
        windowSize={7}
        maxToRenderPerBatch={2}
        {...pagesIn(list, <FontText style={styles.empty}>{props.empty}</FontText>)}
        onEndReachedThreshold={0.2}
        renderItem={({ item, index }) => (
          <Reveal id={item.key} index={index} revealed={revealed}>
            {item.record ? (
              <RecordRow
                record={item.record}
                Card={Card}
                about={about}
                isDeleting={item.record.id === deletingId}
                today={today}
                actions={actions}
              />
            ) : (
              <Day title={item.title ?? ''} />
            )}
          </Reveal>
        )}
      />
    </View>
  )
})

/** Animates the first rows when they appear for the first time. */
function Reveal(props: { id: string; index: number; revealed: Set<string>; children: ReactNode }) {
  const { id, index, revealed, children } = props
  // Decided once per mounted row. If it were worked out again after the effect below has added the
  // id, the next render would replace `RowEntrance` by the bare children and mount the row anew.
  const isNew = useRef(index < 7 && !revealed.has(id)).current
  useEffect(() => void revealed.add(id), [])
  // Rows start 38 ms apart: index 0 at once, index 6, the last one animated, after 228 ms.
  return isNew ? <RowEntrance delay={index * 38}>{children}</RowEntrance> : children
}

function RowEntrance({ delay, children }: { delay: number; children: ReactNode }) {
  const progress = useSharedValue(0)
  useEffect(() => {
    progress.value = withDelay(delay, withSpring(1, LIST_ROW_REVEAL_SPRING))
  }, [])
  // As `progress` goes from 0 to 1 the row rises by 10: at 0.5 it is still 5 too low. The spring
  // may overshoot, which carries it slightly past its place.
  const style = useAnimatedStyle(() => ({
    opacity: USE_CONTENT_OPACITY ? progress.value : 1,
    transform: [{ translateY: 10 * (1 - progress.value) }],
  }))
  return <Animated.View style={style}>{children}</Animated.View>
}

const Day = memo(function Day({ title }: { title: string }) {
  const styles = sheet.useDynamicStyle()
  return (
    <View style={styles.day}>
      <FontText style={styles.dayText}>{title}</FontText>
    </View>
  )
})

/**
 * The types are loose because `memo` doesn't keep the type parameter of a generic component;
 * `RecordList` checks that `Card`, `record` and `about` match.
 */
interface RowProps {
  record: any
  Card: ComponentType<any>
  about: unknown
  /**
   * A boolean instead of the id, so that a deletion redraws only the rows for which it changes.
   */
  isDeleting: boolean
  /** Only there so that `memo` redraws the row on a new day: it says "today" and "yesterday". */
  today: string
  actions: { current: Actions<any> }
}

const RecordRow = memo(function RecordRow({ record, Card, about, isDeleting, actions }: RowProps) {
  const styles = sheet.useDynamicStyle()
  return (
    <View style={styles.row}>
      <SwipeAction
        text={translate('删除')}
        name={`${formatDateGroupLabel(record.date)} ${record.date.format('HH:mm')}`}
        question={translate('SURE_TO_DELETE')}
        color="#FF4D4F"
        disabled={isDeleting}
        onPress={() => actions.current.onDelete(record)}
      >
        {(spoken) => (
          <TouchableOpacity
            accessibilityRole="button"
            activeOpacity={0.8}
            {...testID(`RECORD_${record.id}`)}
            {...spoken}
            style={styles.card}
            onPress={() => actions.current.onEditRecord(record)}
          >
            <Card record={record} about={about} />
          </TouchableOpacity>
        )}
      </SwipeAction>
    </View>
  )
})

const sheet = QStyleSheet.create({
  page: { flex: 1 },
  head: {
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingHorizontal: spacing.side,
  },
  title: { fontSize: 18, lineHeight: 26, fontWeight: '600', color: DynamicColors.titleTextColor },
  add: {
    width: 28,
    height: 28,
    marginLeft: 'auto',
    borderRadius: 14,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: TINT_COLOR,
  },
  plus: { width: 20, height: 20, tintColor: '#fff' },
  lines: { flexGrow: 1, paddingHorizontal: spacing.side, paddingBottom: 40 },
  empty: { fontSize: 15, lineHeight: 22, textAlign: 'center', color: tavemiTheme.DARK_GARY_COLOR },
  day: {
    alignSelf: 'flex-start',
    marginTop: 4,
    marginBottom: 8,
    paddingHorizontal: 12,
    paddingVertical: 4,
    borderRadius: 14,
    backgroundColor: onCardColour,
  },
  dayText: { fontSize: 12, lineHeight: 18, color: tavemiTheme.DARK_GARY_COLOR },
  row: { paddingBottom: 10 },
  card: {
    minHeight: 76,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 14,
    borderRadius: 16,
    backgroundColor: DynamicColors.cardBackgroundColor,
  },
})
