import { useEffect, useLayoutEffect, useState } from 'react'
import { TouchableOpacity, View } from 'react-native'
import { BabySwitcherSheet } from '@/components/babies/BabySwitcherSheet'
import { NoBabyEmptyView } from '@/components/babies/NoBabyEmptyView'
import { useBabies } from '@/components/babies/useBabies'
import { actionColour } from '@/components/Card'
import { LoadState } from '@/components/LoadState'
import { RecordGround } from '@/components/RecordTabs'
import { useReturn } from '@/components/useReturn'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/phone'
import type { ScreenProps } from '@/navigation/screenProps'
import type { BabyRecord } from '@/services/rest/feeding'
import { removeGivenFromCalendar } from '@/services/vaccines/vaccineCalendar'
import { FontText } from '@/theme/FontText'
import { BabyBar } from './BabyBar'
import { useDoseActions } from './useDoseActions'
import { useFirstOffer } from './useFirstOffer'
import { type BabyParams, usePlan } from './usePlan'
import { VaccineStageTimeline } from './VaccineStageTimeline'

/** Which vaccinations a baby had and will have. */
export default function Vaccine({ navigation }: ScreenProps) {
  const { babies, baby, choose, isStill, ...loaded } = useBabies()
  const [isChoosing, setChoosing] = useState(false)
  const addBaby = () => navigation.navigate('AddBaby')
  return (
    <RecordGround>
      <LoadState of={loaded}>
        {baby ? (
          <Plan navigation={navigation} baby={baby} isStill={isStill} onSwitch={() => setChoosing(true)} />
        ) : (
          <NoBabyEmptyView onAddBaby={addBaby} />
        )}
      </LoadState>
      <BabySwitcherSheet
        visible={isChoosing}
        babies={babies ?? []}
        selectedId={baby?.id}
        onSelect={({ id }) => choose(id)}
        onClose={() => setChoosing(false)}
        onAddBaby={addBaby}
        onEditBaby={(edited) => {
          setChoosing(false)
          navigation.navigate('EditBaby', { baby: edited })
        }}
      />
    </RecordGround>
  )
}

interface PlanProps extends Pick<ScreenProps, 'navigation'> {
  baby: BabyRecord
  isStill: ReturnType<typeof useBabies>['isStill']
  onSwitch: () => void
}

function Plan({ navigation, baby, isStill, onSwitch }: PlanProps) {
  const babyName = baby.name || translate('宝宝')
  const about = { babyId: baby.id, babyName }
  const plan = usePlan(baby.id, isStill)
  useReturn(plan.load)
  const offer = useFirstOffer(babyName, plan.data)
  const { act, dialogs } = useDoseActions(plan.load)
  useCalendarLink(navigation, about)
  useEffect(() => {
    if (plan.data) void removeGivenFromCalendar(plan.data)
  }, [plan.data])
  return (
    <>
      <BabyBar
        baby={baby}
        onSwitch={onSwitch}
        onAddVaccine={() => navigation.navigate('AddVaccine', about)}
      />
      <VaccineStageTimeline plan={plan} stages={plan.data} onRecordPress={act} />
      {dialogs}
      {offer}
    </>
  )
}

/** In the header, for as long as there is a baby. */
function useCalendarLink(navigation: ScreenProps['navigation'], { babyId, babyName }: BabyParams) {
  const color = actionColour.useDynamicValue()
  useLayoutEffect(() => {
    navigation.setOptions({
      headerRight: () => (
        <TouchableOpacity
          accessibilityRole="button"
          {...testID('CALENDAR')}
          style={{ minHeight: 44, paddingHorizontal: 16, justifyContent: 'center' }}
          onPress={() => navigation.navigate('VaccineCalendarSettings', { babyId, babyName })}
        >
          <FontText style={{ fontSize: 15, lineHeight: 22, color }}>{translate('同步日程')}</FontText>
        </TouchableOpacity>
      ),
    })
    return () => navigation.setOptions({ headerRight: () => <View /> })
  }, [navigation, babyId, babyName, color])
}
