import { StackActions, useNavigation, useRoute } from '@react-navigation/native'
import { useLeave } from '@/components/useLeave'

/**
 * Leaves a form whose record was saved, for the home that shows it. Somebody who went back there before the answer
 * came gets the home anew, since it has loaded without the record.
 */
export function useSaved(home: 'SuckRecordHome' | 'FeedRecordHome', isNew: boolean) {
  const navigation = useNavigation()
  const { key } = useRoute()
  const leave = useLeave()
  return () => {
    const stack = navigation.getState()
    const front = stack?.routes[stack.index]
    const params = isNew ? { manualRecordAdded: true } : {}
    if (front?.key === key && isNew) navigation.navigate(home, params)
    else if (front?.name !== home) leave()
    else navigation.dispatch({ ...StackActions.replace(home, params), source: front.key, target: stack?.key })
  }
}
