import { StackActions, useNavigation } from '@react-navigation/native'
import { useLeave } from '@/components/hooks/useLeave'
import type { BabyRecord } from '@/services/rest/feeding'

/** Closes the form after saving. If the birthday is wrong, the baby's profile opens in its place. */
export function useGrowthSaved(baby?: BabyRecord) {
  const navigation = useNavigation()
  const leave = useLeave()
  return (isBirthdayWrong: boolean) => {
    if (!isBirthdayWrong || !baby || !navigation.isFocused()) return leave()
    navigation.dispatch(StackActions.replace('EditBaby', { baby }))
  }
}
