/*
 * Lets the user tick the doses that should be in the phone's calendar and applies the difference
 * on confirming. Ticks are a draft in `chosen`, filled from the stored ids; nothing is written
 * until `confirm` compares the two. Afterwards the stored ids are read again and become the new
 * draft.
 */
import { useEffect, useState } from 'react'
import { RecordBackground } from '@/components/frames/RecordTabs'
import { useTask } from '@/components/hooks/useTask'
import { translate } from '@/config/i18n/translate'
import type { ScreenProps } from '@/screens/screenProps'
import type { VaccineRecord } from '@/services/rest/vaccines'
import { Toast, whileLoading } from '@/services/toast'
import { type BabyParams, getPendingRecords } from '@/services/vaccines/plan'
import { getSyncedRecordIds } from '@/services/vaccines/syncedEvents'
import { addRecordsToCalendar, removeRecordFromCalendar } from '@/services/vaccines/vaccineCalendar'
import { SelectionFooter } from './SelectionFooter'
import { useCalendarAccess } from './useCalendarOffer'
import { NO_PLAN, usePlan } from './usePlan'
import { VaccineStageTimeline } from './VaccineStageTimeline'

type Ids = Set<VaccineRecord['id']>
/**
 * A shared starting value that must not be mutated; `toggle` works on a copy.
 */
const NONE: Ids = new Set()

/** Resolves to the number of changes that failed. */
async function sync(added: VaccineRecord[], removed: VaccineRecord[], babyName: string) {
  // Additions come first, then removals one at a time. A removal that resolves to false is counted
  // and the rest go on: 1 failed addition and 1 failed removal out of 3 give 2.
  let { failed } = await addRecordsToCalendar(added, babyName)
  for (const { id } of removed) if (!(await removeRecordFromCalendar(id))) failed += 1
  return failed
}

/** Chooses which doses of a baby are in the phone's calendar. */
export default function VaccineCalendarSettings({ route }: ScreenProps<BabyParams>) {
  const { babyId, babyName = translate('宝宝') } = route.params ?? {}
  const plan = usePlan(babyId)
  const mayWrite = useCalendarAccess()
  const [chosen, choose] = useState(NONE)
  // Only pending doses with a recommended date can be synced; others are left alone by "select
  // all" and `confirm`.
  const candidates = getPendingRecords(plan.data ?? []).filter(({ recommendedDate }) => recommendedDate)
  // The length check matters because `every` is true for an empty list.
  const isAll = candidates.length > 0 && candidates.every(({ id }) => chosen.has(id))

  // Runs again for new plan data, which replaces ticks not yet confirmed.
  useEffect(() => {
    void getSyncedRecordIds().then(choose)
  }, [plan.data])

  const [confirm, isSyncing] = useTask(async () => {
    // Read anew rather than remembered, so the comparison uses what is stored now. With candidates
    // 1, 2 and 3, stored 1 and 2, and chosen 2 and 3, dose 3 is added and dose 1 removed.
    const stored = await getSyncedRecordIds()
    const added = candidates.filter(({ id }) => chosen.has(id) && !stored.has(id))
    const removed = candidates.filter(({ id }) => !chosen.has(id) && stored.has(id))
    if (!added.length && !removed.length) return Toast.info(translate('当前选择没有变化'))
    // Access is asked for only if something is to be added. Without it the whole run stops,
    // removals included, and the ticks stay.
    if (added.length && (await mayWrite()) !== 'granted') return
    const failed = await whileLoading(sync(added, removed, babyName), translate('正在同步'))
    // After a partial failure the ticks thus show what is really stored.
    choose(await getSyncedRecordIds())
    if (failed) Toast.error(translate('同步失败，请稍后重试'))
    else Toast.success(translate('同步完成'))
  })

  const toggle = ({ id }: VaccineRecord, isWanted: boolean) => {
    // React skips the update if it gets the same Set object, so a changed copy is needed.
    const others = new Set(chosen)
    if (isWanted) others.add(id)
    else others.delete(id)
    choose(others)
  }
  return (
    <RecordBackground>
      <VaccineStageTimeline
        plan={babyId ? plan : NO_PLAN}
        stages={plan.data}
        mode="sync"
        syncedIds={chosen}
        isBusy={isSyncing}
        onToggleSync={toggle}
      />
      {!!plan.data?.length && (
        <SelectionFooter
          isAll={isAll}
          isIdle={!candidates.length || isSyncing}
          onAll={() => choose(new Set(isAll ? [] : candidates.map(({ id }) => id)))}
          isBusy={isSyncing}
          onConfirm={confirm}
        />
      )}
    </RecordBackground>
  )
}
