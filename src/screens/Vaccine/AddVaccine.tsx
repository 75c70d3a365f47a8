/*
 * Adds the selected paid vaccines to the baby's plan, then offers the new doses for the calendar
 * and leaves. If the offer doesn't succeed the page stays open, and a further tap on confirm
 * without a selection repeats just the offer. The refs carry the doses and the first plan's ids
 * from one tap to the next. Added vaccines are marked in the loaded list at once, which shows them
 * ticked and locked.
 */
import { useRef } from 'react'
import { RecordBackground } from '@/components/frames/RecordTabs'
import { useLeave } from '@/components/hooks/useLeave'
import { useTask } from '@/components/hooks/useTask'
import { LoadState } from '@/components/loading/LoadState'
import { useLoad } from '@/components/loading/useLoad'
import { useSelection } from '@/components/rows/useSelection'
import { translate } from '@/config/i18n/translate'
import type { ScreenProps } from '@/screens/screenProps'
import { isRefusal } from '@/services/request/result'
import {
  addPaidVaccines,
  fetchPaidVaccines,
  type PaidVaccineOption,
  type VaccineRecord,
} from '@/services/rest/vaccines'
import { showServerMessage, Toast, whileLoading } from '@/services/toast'
import { type BabyParams, filterRecordsWithinMonths, plannedRecords } from '@/services/vaccines/plan'
import { TINT_COLOR } from '@/theme/palettes'
import { PaidVaccineCard } from './PaidVaccineCard'
import { SelectionFooter } from './SelectionFooter'
import { StageList } from './StageList'
import { useCalendarOffer } from './useCalendarOffer'
import { NO_PLAN } from './usePlan'

/** Adds paid vaccines to a baby's plan. */
export default function AddVaccine({ route }: ScreenProps<BabyParams>) {
  const { babyId, babyName = translate('宝宝') } = route.params ?? {}
  const leave = useLeave()
  /** Ids of the plan's doses before the first addition: all others are offered for the calendar. */
  const idsBefore = useRef<Set<VaccineRecord['id']>>(undefined)
  const list = useLoad(async () => {
    const answer = await fetchPaidVaccines(babyId ?? '')
    if (!answer.success) showServerMessage(answer, '获取自费疫苗列表失败')
    return answer
  }, babyId ?? null)
  // Without a baby the page shows the state of `NO_PLAN` in place of the list's own.
  const shown = babyId ? list : NO_PLAN
  const stages = list.data ?? []
  // Selecting all covers just these. Once everything is added the list is empty, and the footer's
  // check of its length keeps "all" from being ticked.
  const open = stages.flatMap(({ vaccines }) => vaccines.filter(({ added }) => !added))
  /** Vaccines that are already in the plan can't be selected. */
  const { picked, isAll, toggle, toggleAll, clear } = useSelection(
    open.map(({ vaccineInfoId }) => vaccineInfoId),
  )

  const offer = useCalendarOffer(babyName)
  /** Added doses that aren't in the calendar yet, since the app wasn't allowed to use it. */
  const unwritten = useRef<VaccineRecord[]>([])

  async function add(id: number) {
    // Has to run before the request, or the new doses would count as old ones. It is taken once:
    // with 1 and 2 planned at first, adding 3 offers 3, and adding 4 after an offer that didn't
    // succeed offers 3 and 4.
    idsBefore.current ??= new Set((await plannedRecords(id))?.map((record) => record.id))
    const answer = await addPaidVaccines({ babyId: id, vaccineInfoIds: picked })
    if (!answer.success) return { answer, added: [] }
    // If the plan can't be read again there are no doses to offer, and the page closes after the
    // success message.
    const added = (await plannedRecords(id))?.filter((record) => !idsBefore.current?.has(record.id))
    return { answer, added: filterRecordsWithinMonths(added ?? []) }
  }
  // Goes through adding, offering and leaving in this order, and each early return keeps the page
  // open.
  const [confirm, isAdding] = useTask(async () => {
    if (!babyId) return
    if (picked.length) {
      const { answer, added } = await whileLoading(add(babyId), translate('正在添加'))
      if (!answer.success) {
        // One of the vaccines may have been added on another phone.
        if (isRefusal(answer)) void list.load()
        return showServerMessage(answer, '添加失败')
      }
      Toast.success(translate('添加成功'))
      // Replacing is enough: the doses are compared with the first plan, so they include those of
      // earlier rounds.
      unwritten.current = added
      const isAdded = (one: PaidVaccineOption) => one.added || picked.includes(one.vaccineInfoId)
      // Marks the vaccines without another request. They drop out of `open` and can't be selected
      // again.
      list.set(
        stages.map((stage) => ({
          ...stage,
          vaccines: stage.vaccines.map((one) => ({ ...one, added: isAdded(one) })),
        })),
      )
      // With the selection empty, the next tap skips the adding; otherwise the same vaccines would
      // be sent twice.
      clear()
    } else if (!unwritten.current.length) return Toast.info(translate('请选择要添加的疫苗'))
    // Reached after an addition as well as by a tap that only repeats the offer. When it doesn't
    // succeed, `unwritten` keeps its doses for the next tap.
    if (unwritten.current.length && !(await offer(unwritten.current))) return
    leave()
    return true
  })
  return (
    <RecordBackground>
      <LoadState of={shown} color={TINT_COLOR}>
        <StageList stages={stages} empty={translate('暂无可添加的自费疫苗')} onRefresh={shown.load}>
          {({ vaccines }) =>
            vaccines.map((vaccine) => (
              <PaidVaccineCard
                key={vaccine.vaccineInfoId}
                vaccine={vaccine}
                checked={vaccine.added || picked.includes(vaccine.vaccineInfoId)}
                disabled={vaccine.added}
                onToggle={() => toggle(vaccine.vaccineInfoId)}
              />
            ))
          }
        </StageList>
      </LoadState>
      {stages.length > 0 && (
        <SelectionFooter
          isAll={open.length > 0 && isAll()}
          onAll={() => toggleAll()}
          isBusy={isAdding}
          onConfirm={confirm}
        />
      )}
    </RecordBackground>
  )
}
