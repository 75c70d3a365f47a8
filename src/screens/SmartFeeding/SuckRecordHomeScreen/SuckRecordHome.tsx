/*
 * Shows the user's pumpings, with a list and two curve tabs over a shared period. `loadPumps`
 * fetches the pumps and, if none is synchronised, asks whether there are records all the same;
 * from this the page chooses between the loading state, the page without devices and the full one.
 * Changing the period affects list and curves together, as both receive it from `usePeriod`. No
 * baby is involved, so the records are asked for by serial numbers and period alone.
 */
import { observer } from 'mobx-react'
import { useState } from 'react'
import { RecordBackground } from '@/components/frames/RecordTabs'
import { LoadState } from '@/components/loading/LoadState'
import { translate } from '@/config/i18n/translate'
import { checkHasSuckRecords } from '@/services/records/probes'
import { parseSuckRecordItem, type SuckRecord } from '@/services/records/records'
import type { RequestResult } from '@/services/request/types'
import {
  batchDeleteSuckRecord,
  fetchSuckDevices,
  querySuckRecordDetailV2,
  type SyncDevice,
} from '@/services/rest/pumping'
import { TINT_COLOR } from '@/theme/palettes'
import { SuckDateRangeFilter } from '../components/DateRangeFilter'
import { NoSyncDevicePage } from '../components/NoSyncDevicePage'
import { RecordHomeFrame, useDeviceSettings } from '../components/RecordHomeFrame'
import { RecordList } from '../components/RecordList'
import { usePeriod } from '../components/usePeriod'
import { countedAmong, failure, type HomeProps, useRecords, useSources } from '../components/useRecords'
import { LeftRightMilkCurveTab, TotalMilkCurveTab } from '../curves/MilkCurveTabs'
import { PumpingCard } from './PumpingCard'

interface Pumps {
  all: SyncDevice[]
  /** Serial numbers of the pumps whose records count. */
  snoList: string[]
  /**
   * One synchronised pump is enough to make this true, even if others are not.
   */
  isSynced: boolean
  /** True if there are records although no pump is synchronised. */
  hasRecords: boolean
}

/**
 * A refusal of either request fails the load. No pumps at all is a valid answer: the lists are
 * then empty and the search for records decides.
 */
async function loadPumps(): Promise<RequestResult<Pumps>> {
  const answer = await fetchSuckDevices()
  if (!answer.success) return failure(answer, '获取同步设备失败')
  const all = answer.data ?? []
  const isSynced = all.some((pump) => pump.synced)
  const snoList = countedAmong(all)
  let failed: RequestResult<never> | undefined
  // With a synchronised pump the second request is skipped and this is false, which means "not
  // asked" rather than "no records".
  const hasRecords =
    !isSynced &&
    (await checkHasSuckRecords(snoList, (refusal) => {
      failed = failure(refusal, '获取记录失败')
    }))
  // A refused search must not pass for "no records", or the user would see the page without
  // devices instead of the error.
  return failed ?? { success: true, data: { all, snoList, isSynced, hasRecords } }
}

/**
 * Used until the first answer is there, so that the hooks below have lists to work with.
 */
const NONE: Pumps = { all: [], snoList: [], isSynced: false, hasRecords: false }

/** The user's pumpings by day, week or month, as a list and as curves. */
export default observer(function SuckRecordHome(props: HomeProps) {
  const { navigation } = props
  const [tab, setTab] = useState(0)
  const { request, ...period } = usePeriod()
  const sources = useSources('pumping', props, loadPumps)
  const { all, snoList, isSynced, hasRecords } = sources.data ?? NONE
  const isEmpty = !isSynced && !hasRecords
  // `whose` is undefined until the sources have loaded and while the page is empty. After a
  // deletion the sources are loaded again, since the last record of a user without a synchronised
  // pump may have gone.
  const { list, ...deleting } = useRecords<SuckRecord>({
    ...period,
    kind: 'pumping',
    whose: sources.data && !isEmpty ? 'own' : undefined,
    snoList,
    isShown: tab === 0,
    ask: (about, current, size) => querySuckRecordDetailV2({ ...about, current, size }),
    parse: parseSuckRecordItem,
    // The request takes a list of ids, here with the one record.
    remove: ({ id }) => batchDeleteSuckRecord([id]),
    onDeleted: sources.load,
  })
  // Pumps that aren't synchronised still count here, so the settings can be reached from the page
  // without devices, where one could be switched on. Before the sources have loaded the condition
  // is false.
  useDeviceSettings(props, 'SuckDeviceSync', !isEmpty || all.length > 0)

  const add = () => navigation.navigate('AddManualSuckRecord')
  if (!sources.data) {
    return (
      <RecordBackground>
        <LoadState of={sources} color={TINT_COLOR} />
      </RecordBackground>
    )
  }
  if (isEmpty) {
    return (
      <RecordBackground>
        <NoSyncDevicePage
          subtitle={translate('绑定设备后可自动同步吸奶数据')}
          onAddDevice={() => navigation.navigate('DiscoverDevices')}
          onManualRecord={add}
        />
      </RecordBackground>
    )
  }
  // Shared by both curve tabs. The id of the request marks a new generation of content even when
  // period and pumps stay the same.
  const curves = { ...period, snoList, contentGeneration: request.id, onAddPress: add }
  return (
    <RecordHomeFrame
      tabs={['记录列表', '总奶量曲线', '左右奶量曲线']}
      tab={tab}
      onTab={setTab}
      request={request}
      isLoading={list.state === 'loading'}
      filter={<SuckDateRangeFilter {...period} />}
    >
      <RecordList
        {...deleting}
        list={list}
        empty={translate('暂无吸奶记录')}
        Card={PumpingCard}
        about={all}
        onAddPress={add}
        onEditRecord={({ id, sno, leftMilkAmount, rightMilkAmount, duration, date }) =>
          navigation.navigate('EditSuckRecord', {
            id,
            sno,
            leftMilkAmount,
            rightMilkAmount,
            duration,
            date: date.format('YYYY-MM-DD HH:mm:ss'),
          })
        }
      />
      <TotalMilkCurveTab {...curves} active={tab === 1} />
      <LeftRightMilkCurveTab {...curves} active={tab === 2} />
    </RecordHomeFrame>
  )
})
