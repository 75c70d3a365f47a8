/*
 * Connects a loaded plan to the timeline: `LoadState` handles the plan's loading state,
 * `StageList` draws the stages, and each record becomes a `VaccineRecordCard`. It holds no state;
 * mode, selection and callbacks are passed through to the cards.
 */
import { type Loadable, LoadState } from '@/components/loading/LoadState'
import { translate } from '@/config/i18n/translate'
import type { VaccineRecord, VaccineStage } from '@/services/rest/vaccines'
import { TINT_COLOR } from '@/theme/palettes'
import { StageList } from './StageList'
import { VaccineRecordCard } from './VaccineRecordCard'

interface Props {
  /**
   * Serves twice: as the state for `LoadState` and, through `load`, for pull to refresh.
   */
  plan: Loadable & { load: () => Promise<unknown> }
  /**
   * Undefined counts as an empty list, so the list's empty text stands in.
   */
  stages?: VaccineStage[]
  mode?: 'timeline' | 'sync'
  onRecordPress?: (record: VaccineRecord) => void
  /** Ids of the selected doses, with `mode` "sync". */
  syncedIds?: Set<VaccineRecord['id']>
  /**
   * Applies to all cards at once, not to a single dose.
   */
  isBusy?: boolean
  onToggleSync?: (record: VaccineRecord, wanted: boolean) => void
}

/** A baby's vaccination plan as a timeline. */
export const VaccineStageTimeline = ({ plan, stages, ...props }: Props) => (
  <LoadState of={plan} color={TINT_COLOR}>
    <StageList stages={stages ?? []} empty={translate('暂无疫苗接种数据')} onRefresh={plan.load}>
      {({ records }) =>
        records.map((record) => (
          <VaccineRecordCard
            key={record.id}
            record={record}
            mode={props.mode}
            onPress={props.onRecordPress}
            synced={props.syncedIds?.has(record.id)}
            syncBusy={props.isBusy}
            onToggleSync={props.onToggleSync}
          />
        ))
      }
    </StageList>
  </LoadState>
)
