import { useNavigation } from '@react-navigation/native'
import { useLeave } from '@/components/hooks/useLeave'

/**
 * Leaves a form whose record was saved, for the home that gets `told`, also when another page opened the form. Whoever
 * went elsewhere before the answer came stays there.
 */
export function useSaved(home: 'SuckRecordHome' | 'FeedRecordHome') {
  const navigation = useNavigation()
  const leave = useLeave()
  return (told: { babyId?: number; day: string }) => {
    if (navigation.isFocused()) navigation.navigate(home, told)
    else leave()
  }
}
