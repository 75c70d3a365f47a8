import { StackActions, useNavigation, useRoute } from '@react-navigation/native'
import { useSaved } from '@/components/forms/useSaved'
import type { BabyRecord } from '@/services/rest/feeding'

/** Leaves the form of a saved measurement, on to the baby's profile when the birthday is to be corrected. */
export function useGrowthSaved(babyId?: number, baby?: BabyRecord) {
  const navigation = useNavigation()
  const { key } = useRoute()
  const leave = useSaved('BabyGrowthRecord')
  return (isBirthdayWrong: boolean) => {
    const stack = navigation.getState()
    const isInFront = stack?.routes[stack.index]?.key === key
    if (!isBirthdayWrong || !baby || !isInFront) return leave({ babyId })
    navigation.dispatch({ ...StackActions.replace('EditBaby', { baby }), source: key, target: stack.key })
  }
}
