import { useNavigation } from '@react-navigation/native'
import { useLeave } from '@/components/hooks/useLeave'

/**
 * Closes a form after its record was added, and opens the records' `home` page, whichever page the form was opened
 * from. If another page lies over the form by then, that one stays in front.
 */
export function useLeaveAfterSave(home: 'SuckRecordHome' | 'FeedRecordHome') {
  const navigation = useNavigation()
  const leave = useLeave()
  return (babyId?: number) => {
    if (navigation.isFocused()) navigation.navigate(home, { manualRecordAdded: true, babyId })
    else leave()
  }
}
