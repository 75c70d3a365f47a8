/*
 * Connects the baby switcher to navigation and reduces a chosen baby to its id for the caller.
 */
import { useNavigation } from '@react-navigation/native'
import type { BabyRecord } from '@/services/rest/feeding'
import { BabySwitcherSheet } from './BabySwitcherSheet'

interface Props {
  visible: boolean
  babies: BabyRecord[]
  selectedId?: BabyRecord['id']
  choose: (id: BabyRecord['id']) => void
  onClose: () => void
}

/** `BabySwitcherSheet` whose buttons open the pages to add and to edit a baby. */
export function BabySheet({ choose, ...sheet }: Props) {
  const navigation = useNavigation()
  return (
    <BabySwitcherSheet
      {...sheet}
      onSelect={({ id }) => choose(id)}
      onAddBaby={() => navigation.navigate('AddBaby')}
      onEditBaby={(baby) => {
        // The switcher stays open after a tap on edit, so it is closed here; for `onAddBaby` it
        // closes by itself.
        sheet.onClose()
        navigation.navigate('EditBaby', { baby })
      }}
    />
  )
}
