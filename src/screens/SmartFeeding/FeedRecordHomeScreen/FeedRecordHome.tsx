/*
 * Shows the feedings of one baby, with a list and two trend tabs over a shared period.
 * `loadFamily` first finds out which babies and formula makers there are and, without a maker,
 * whether any records exist. That answer decides between the loading state, the request to add a
 * baby, the page without devices and the full page. The list and the curves take the same period,
 * baby and serial numbers, so they describe the same selection. The hooks stand before the early
 * returns because React needs them in the same order at each render.
 */
import { observer } from 'mobx-react'
import { useEffect, useState } from 'react'
import { BabySheet } from '@/components/babies/BabySheet'
import { knownBabies, loadBabies, useChosenBaby } from '@/components/babies/useBabies'
import { RecordBackground, RecordTabs } from '@/components/frames/RecordTabs'
import { LoadState } from '@/components/loading/LoadState'
import { type TextKey, translate } from '@/config/i18n/translate'
import { checkHasFeedRecords } from '@/services/records/probes'
import { type FeedRecord, parseFeedRecordItem } from '@/services/records/records'
import type { RequestResult } from '@/services/request/types'
import {
  type BabyRecord,
  deleteBabyFeedRecord,
  fetchFoamDevices,
  queryBabyFeedList,
} from '@/services/rest/feeding'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { TINT_COLOR } from '@/theme/palettes'
import { FeedDateRangeFilter } from '../components/DateRangeFilter'
import { NoSyncDevicePage } from '../components/NoSyncDevicePage'
import { RecordHomeFrame, useDeviceSettings } from '../components/RecordHomeFrame'
import { RecordList } from '../components/RecordList'
import { usePeriod } from '../components/usePeriod'
import { countedAmong, failure, type HomeProps, useRecords, useSources } from '../components/useRecords'
import { BreastFeedTrendTab, FormulaFeedTrendTab } from '../curves/FeedTrendTabs'
import { BreastMilkTip } from './BreastMilkTip'
import { FeedingCard } from './FeedingCard'

interface Family {
  babies: BabyRecord[]
  /** Serial numbers of the formula makers whose records count. */
  snoList: string[]
  /** True if there are records although there is no formula maker. */
  hasRecords: boolean
  /** Names of the formula makers by `productKey`. */
  names: Record<string, string>
}

/**
 * Asks baby by baby and stops at the first one with records. A refusal is kept but doesn't end the
 * search: if the first baby's request is refused and the second has records, the answer is true.
 * If no baby turns out to have records, the last refusal is returned instead of false, since
 * "none" wouldn't be certain.
 */
async function haveAnyRecords(babies: BabyRecord[]) {
  let failed: RequestResult<never> | undefined
  for (const { id } of babies) {
    const hasRecords = await checkHasFeedRecords(id, [], (refusal) => {
      failed = failure(refusal, '获取记录失败')
    })
    if (hasRecords) return { success: true, data: true }
  }
  return failed ?? { success: true, data: false }
}

/**
 * Loads babies and makers side by side, and a refusal of either fails the whole load, the one for
 * the babies being reported first. The slower search through the records runs only if there is no
 * maker, because with one the page isn't decided by `hasRecords`.
 */
async function loadFamily(): Promise<RequestResult<Family>> {
  const [family, devices] = await Promise.all([loadBabies(), fetchFoamDevices()])
  if (!family.success) return failure(family)
  if (!devices.success) return failure(devices, '获取同步设备失败')
  const babies = family.data ?? []
  const makers = devices.data ?? []
  const found = makers.length ? { success: true, data: false } : await haveAnyRecords(babies)
  if (!found.success) return failure(found)
  // A maker without a `productKey` gets no entry in `names`. If two makers share a key, the later
  // one in the answer gives the name.
  return {
    success: true,
    data: {
      babies,
      snoList: countedAmong(makers),
      hasRecords: !!found.data,
      names: Object.fromEntries(
        makers.flatMap(({ productKey, name }) => (productKey ? [[productKey, name]] : [])),
      ),
    },
  }
}

/** The last visit's answer, with the babies that another page may have loaded since. */
const withBabies = (family: Family) => {
  // Without known babies the result is just as empty as `knownBabies()`, so no family with an
  // outdated list of babies is put together.
  const babies = knownBabies()
  return babies && { ...family, babies }
}

/**
 * Lets the hooks below run before the first answer; with it `isEmpty` is true and no baby is
 * chosen.
 */
const NONE: Family = { babies: [], snoList: [], hasRecords: false, names: {} }
const TABS: TextKey[] = ['喂养列表', '配方奶喂养', '母乳喂养']

/** A baby's feedings by day, week or month, as a list and as curves. */
export default observer(function FeedRecordHome(props: HomeProps) {
  const styles = sheet.useDynamicStyle()
  const { navigation } = props
  const [tab, setTab] = useState(0)
  const [isChoosing, setChoosing] = useState(false)
  // `period` is spread into the filter, the list and the curves, while `request` goes to the frame
  // and gives the curves its id.
  const { request, ...period } = usePeriod()
  const sources = useSources('feeding', props, loadFamily, withBabies)
  const { babies, snoList, hasRecords, names } = sources.data ?? NONE
  const { baby, choose } = useChosenBaby(babies)
  // The 0 only keeps the type a number. The list goes by `whose`, which is undefined without a
  // baby, and the full page is reached only with one.
  const babyId = baby?.id ?? 0
  // After a feeding was added, the page switches to its baby.
  const fedBabyId = props.route.params?.babyId
  useEffect(() => {
    if (!fedBabyId) return
    choose(fedBabyId)
    // Clearing the parameter lets a second feeding for the same baby trigger the effect again;
    // with an unchanged id it wouldn't run. The run that the clearing causes ends at the check
    // above.
    navigation.setParams({ babyId: undefined })
  }, [fedBabyId])
  // Also true before the sources have loaded, so the page must test `sources.data` before it
  // relies on this.
  const isEmpty = !snoList.length && !hasRecords
  // Deleting loads the sources again, because for a user without a maker the last record may be
  // gone, and the page then has to change to the one without devices.
  const { list, ...deleting } = useRecords<FeedRecord>({
    ...period,
    kind: 'feeding',
    whose: isEmpty ? undefined : baby?.id,
    snoList,
    isShown: tab === 0,
    ask: (about, currentPage, pageSize) =>
      queryBabyFeedList({ ...about, babyId, feedType: 0, currentPage, pageSize }),
    parse: parseFeedRecordItem,
    remove: ({ id, reportTime }) => deleteBabyFeedRecord({ id, reportTime, babyId }),
    onDeleted: sources.load,
  })
  // The sync settings need both a chosen baby and something to show for it.
  useDeviceSettings(props, 'FeedDeviceSync', !!baby && !isEmpty)

  const add = () => navigation.navigate('AddManualFeedRecord', { babyId })
  if (!sources.data) {
    return (
      <RecordBackground>
        <LoadState of={sources} color={TINT_COLOR} />
      </RecordBackground>
    )
  }
  // Comes before the check for `isEmpty`, because adding a record by hand from the page without
  // devices needs a baby's id.
  if (!baby) {
    return (
      <RecordBackground>
        <RecordTabs tabs={TABS} tab={tab} onTab={setTab} />
        <FontText style={styles.noBaby}>{translate('请先添加宝宝档案后查看喂养记录')}</FontText>
      </RecordBackground>
    )
  }
  if (isEmpty) {
    return (
      <RecordBackground>
        <NoSyncDevicePage
          subtitle={translate('绑定设备后可自动同步喂养数据')}
          onAddDevice={() => navigation.navigate('DiscoverDevices')}
          onManualRecord={add}
        />
      </RecordBackground>
    )
  }
  // `contentGeneration` carries the id of the current request, so the curves can tell one request
  // from the next even if period and baby are the same.
  const trends = { ...period, babyId, snoList, contentGeneration: request.id, onAddPress: add }
  return (
    <>
      <RecordHomeFrame
        tabs={TABS}
        tab={tab}
        onTab={setTab}
        request={request}
        isLoading={list.state === 'loading'}
        filter={
          <FeedDateRangeFilter {...period} selectedBaby={baby} onOpenBabyPicker={() => setChoosing(true)} />
        }
      >
        <RecordList
          {...deleting}
          list={list}
          empty={translate('暂无喂养记录')}
          Card={FeedingCard}
          about={names}
          onAddPress={add}
          onEditRecord={({ id, reportTime, feedType, waterOutput, remark, date }) =>
            navigation.navigate('EditFeedRecord', {
              id,
              babyId,
              reportTime,
              feedType,
              waterOutput,
              remark,
              date: date.format('YYYY-MM-DD HH:mm:ss'),
            })
          }
        />
        <FormulaFeedTrendTab {...trends} active={tab === 1} />
        <BreastFeedTrendTab {...trends} active={tab === 2} />
      </RecordHomeFrame>
      <BabySheet
        visible={isChoosing}
        babies={babies}
        selectedId={baby.id}
        choose={choose}
        onClose={() => setChoosing(false)}
      />
      <BreastMilkTip isVisiting={tab === 2} />
    </>
  )
})

const sheet = QStyleSheet.create({
  noBaby: {
    marginVertical: 'auto',
    paddingHorizontal: 32,
    fontSize: 15,
    lineHeight: 22,
    textAlign: 'center',
    color: DynamicColors.subTitleTextColor,
  },
})
