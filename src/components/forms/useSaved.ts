import { StackActions, useNavigation, useRoute } from '@react-navigation/native'
import { useLeave } from '@/components/hooks/useLeave'

/**
 * Leaves a form whose record was saved. A home that gets `told` is gone to, also from a page that opened the form
 * itself. Somebody who went back there before the answer came gets the home anew: it has loaded without the record.
 */
export function useSaved(home: 'SuckRecordHome' | 'FeedRecordHome' | 'BabyGrowthRecord') {
  const navigation = useNavigation()
  const { key } = useRoute()
  const leave = useLeave()
  return (told?: { manualRecordAdded?: true; babyId?: number; day?: string }) => {
    const stack = navigation.getState()
    const front = stack?.routes[stack.index]
    if (front?.key === key && told) navigation.navigate(home, told)
    else if (front?.name !== home) leave()
    else navigation.dispatch({ ...StackActions.replace(home, told), source: front.key, target: stack?.key })
  }
}
