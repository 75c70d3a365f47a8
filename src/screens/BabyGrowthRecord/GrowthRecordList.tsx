/*
 * Shows a paged list of growth records under a header with the baby's stage, and passes swipes and
 * taps on a row back to the parent. Rows are memoised: they get the callbacks through one holder
 * and read `current` only when something is pressed. The `analyses` collection goes down whole and
 * is read in `GrowthRecordCard`, which is an observer itself.
 */
import { observer } from 'mobx-react'
import { memo } from 'react'
import { FlatList, View } from 'react-native'
import { useLatest } from '@/components/hooks/useLatest'
import { pagesIn, RefreshSign } from '@/components/loading/LoadState'
import { SwipeAction } from '@/components/rows/SwipeAction'
import { translate } from '@/config/i18n/translate'
import { formatGrowthStage } from '@/services/babies/age'
import { formatMeasureDateLabel } from '@/services/babies/growth'
import type { GrowthRecord } from '@/services/rest/babies'
import type { PagedList } from '@/stores/PagedList'
import { FontText } from '@/theme/FontText'
import { QStyleSheet } from '@/theme/kit'
import { tavemiTheme } from '@/theme/palettes'
import { spacing } from '@/theme/spacing'
import { GrowthRecordCard } from './GrowthRecordCard'
import { GrowthStageCard } from './GrowthStageCard'
import type { Analyses } from './useGrowthRecords'

interface Actions {
  onEdit: (record: GrowthRecord) => void
  onDelete: (record: GrowthRecord) => void
  /** Requests the AI analysis of a measurement. */
  onAnalyse: (id: number) => void
}

interface Props extends Actions {
  list: PagedList<GrowthRecord>
  birthday?: string
  analyses: Analyses
  /**
   * Id of the record whose deletion is under way; the swipe action of its row is disabled
   * meanwhile.
   */
  deletingId?: number
}

/** A baby's measurements, which can be edited, deleted and analysed. */
export const GrowthRecordList = observer(function GrowthRecordList(props: Props) {
  const { list, birthday, analyses, deletingId } = props
  const styles = sheet.useDynamicStyle()
  // Handing `props.onEdit` and the others to the rows directly would defeat their memo whenever
  // the parent creates new functions.
  const actions = useLatest<Actions>(props)
  // `isDeleting` is worked out here, not in the row: when `deletingId` goes from undefined to 7,
  // only row 7 gets a changed prop. The end threshold stands after the `pagesIn` spread, so it
  // wins over one given there. With an unknown stage the header card draws nothing, and its
  // `RefreshSign` goes with it.
  return (
    <FlatList
      data={list.rows}
      keyExtractor={({ id }) => String(id)}
      contentContainerStyle={{ flexGrow: 1, paddingHorizontal: spacing.side, paddingBottom: 88 }}
      // As many as fit on a phone; the others are drawn later.
      initialNumToRender={4}
      windowSize={7}
      maxToRenderPerBatch={2}
      {...pagesIn(
        list,
        <FontText style={styles.empty}>{translate('暂无生长记录，点击下方按钮添加')}</FontText>,
      )}
      onEndReachedThreshold={0.3}
      ListHeaderComponent={
        <GrowthStageCard stage={formatGrowthStage(birthday)}>
          <RefreshSign of={list} />
        </GrowthStageCard>
      }
      renderItem={({ item }) => (
        <GrowthRecordRow
          record={item}
          birthday={birthday}
          analyses={analyses}
          isDeleting={item.id === deletingId}
          actions={actions}
        />
      )}
    />
  )
})

interface RowProps {
  record: GrowthRecord
  birthday?: string
  analyses: Analyses
  isDeleting: boolean
  actions: { current: Actions }
}

/**
 * The memo compares props by identity, so a record changed in place doesn't redraw its row;
 * `birthday` and `analyses` pass through in `about`.
 */
const GrowthRecordRow = memo(function GrowthRecordRow({ record, isDeleting, actions, ...about }: RowProps) {
  return (
    <View style={{ paddingBottom: spacing.gap }}>
      <SwipeAction
        text={translate('删除')}
        name={record.measureDate ? formatMeasureDateLabel(record.measureDate) : ''}
        question={translate('SURE_TO_DELETE')}
        disabled={isDeleting}
        onPress={() => actions.current.onDelete(record)}
      >
        {(spoken) => (
          <GrowthRecordCard
            {...about}
            record={record}
            spoken={spoken}
            onPress={() => actions.current.onEdit(record)}
            onAnalyse={() => actions.current.onAnalyse(record.id)}
          />
        )}
      </SwipeAction>
    </View>
  )
})

const sheet = QStyleSheet.create({
  empty: { fontSize: 15, lineHeight: 22, textAlign: 'center', color: tavemiTheme.DARK_GARY_COLOR },
})
