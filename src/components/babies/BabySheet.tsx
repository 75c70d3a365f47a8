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

/** A page's sheet to choose its baby, with the ways to the babies' own pages. */
export function BabySheet({ choose, ...sheet }: Props) {
  const navigation = useNavigation()
  return (
    <BabySwitcherSheet
      {...sheet}
      onSelect={({ id }) => choose(id)}
      onAddBaby={() => navigation.navigate('AddBaby')}
      onEditBaby={(baby) => {
        sheet.onClose()
        navigation.navigate('EditBaby', { baby })
      }}
    />
  )
}
