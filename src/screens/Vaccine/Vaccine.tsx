/*
 * Shows the plan of the selected baby, or a view to add one if there is none. `Vaccine` loads the
 * babies and owns the sheet to choose among them; `Plan` holds everything that needs a baby.
 * Inside `Plan`, `plan.load` is the shared way to reload: the refocus hook, the dose actions and
 * the timeline's pull to refresh all receive it.
 */
import { useState } from 'react'
import { BabySheet } from '@/components/babies/BabySheet'
import { NoBabyEmptyView } from '@/components/babies/NoBabyEmptyView'
import { useBabies } from '@/components/babies/useBabies'
import { useHeaderButton } from '@/components/buttons/useHeaderButton'
import { RecordBackground } from '@/components/frames/RecordTabs'
import { useRefocus } from '@/components/hooks/useRefocus'
import { LoadState } from '@/components/loading/LoadState'
import { translate } from '@/config/i18n/translate'
import type { ScreenProps } from '@/screens/screenProps'
import type { BabyRecord } from '@/services/rest/feeding'
import { TINT_COLOR } from '@/theme/palettes'
import { BabyBar } from './BabyBar'
import { useDoseActions } from './useDoseActions'
import { useFirstOffer } from './useFirstOffer'
import { usePlan } from './usePlan'
import { VaccineStageTimeline } from './VaccineStageTimeline'

/** A baby's vaccination plan. */
export default function Vaccine({ navigation }: ScreenProps) {
  // What remains in `loaded` after the named fields is passed on as the state for `LoadState`.
  const { babies, baby, choose, isStill, ...loaded } = useBabies()
  // Kept here because the sheet sits outside `LoadState` and is opened from within `Plan`.
  const [isChoosing, setChoosing] = useState(false)
  return (
    <RecordBackground>
      <LoadState of={loaded} color={TINT_COLOR}>
        {baby ? (
          <Plan navigation={navigation} baby={baby} isStill={isStill} onSwitch={() => setChoosing(true)} />
        ) : (
          <NoBabyEmptyView onAddBaby={() => navigation.navigate('AddBaby')} />
        )}
      </LoadState>
      <BabySheet
        visible={isChoosing}
        babies={babies ?? []}
        selectedId={baby?.id}
        choose={choose}
        onClose={() => setChoosing(false)}
      />
    </RecordBackground>
  )
}

interface PlanProps extends Pick<ScreenProps, 'navigation'> {
  baby: BabyRecord
  isStill: ReturnType<typeof useBabies>['isStill']
  onSwitch: () => void
}

/**
 * A component of its own because its hooks need a baby's id and hooks can't be called
 * conditionally. It has no `key`, so choosing another baby doesn't in itself remount it; the hooks
 * then run with the new id.
 */
function Plan({ navigation, baby, isStill, onSwitch }: PlanProps) {
  // Both screens opened from here get the same params, with an empty name already replaced.
  const babyParams = { babyId: baby.id, babyName: baby.name || translate('宝宝') }
  const plan = usePlan(baby.id, isStill)
  useRefocus(plan.load)
  useFirstOffer(babyParams.babyName, plan.data)
  // A tap on a dose goes to `act`; what it opens is in `dialogs`, which must stay rendered below.
  const { act, dialogs } = useDoseActions(plan.load)
  useHeaderButton(
    'CALENDAR',
    translate('同步日程'),
    () => navigation.navigate('VaccineCalendarSettings', babyParams),
    true,
    TINT_COLOR,
  )
  return (
    <>
      <BabyBar
        baby={baby}
        onSwitch={onSwitch}
        onAddVaccine={() => navigation.navigate('AddVaccine', babyParams)}
      />
      <VaccineStageTimeline plan={plan} stages={plan.data} onRecordPress={act} />
      {dialogs}
    </>
  )
}
