import { StackActions, useNavigation } from '@react-navigation/native'
import { useLeave } from '@/components/hooks/useLeave'
import type { BabyRecord } from '@/services/rest/feeding'

/** Leaves the form of a saved measurement, on to the baby's profile when the birthday is to be corrected. */
export function useGrowthSaved(baby?: BabyRecord) {
  const navigation = useNavigation()
  const leave = useLeave()
  return (isBirthdayWrong: boolean) => {
    if (!isBirthdayWrong || !baby || !navigation.isFocused()) return leave()
    navigation.dispatch(StackActions.replace('EditBaby', { baby }))
  }
}
