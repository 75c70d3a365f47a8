import { StackActions, useNavigation } from '@react-navigation/native'
import { useLeave } from '@/components/hooks/useLeave'

/**
 * Closes a form after its record was added, and opens the records' `home` page, whichever page the form was opened
 * from. If another page lies over the form by then, that one stays in front.
 */
export function useLeaveAfterSave(home: 'SuckRecordHome' | 'FeedRecordHome') {
  const navigation = useNavigation()
  const leave = useLeave()
  return (babyId?: number) => {
    if (!navigation.isFocused()) return leave()
    // Unlike `navigate`, this doesn't leave the form open below a home that wasn't open yet.
    navigation.dispatch(StackActions.popTo(home, { manualRecordAdded: true, babyId }))
  }
}
