import { useNavigation } from '@react-navigation/native'
import { useLayoutEffect, useState } from 'react'
import { TouchableOpacity } from 'react-native'
import { Picture } from '@/components/pictures/Picture'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import type { BabyRecord } from '@/services/rest/feeding'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { BabySheet } from './BabySheet'

interface Props {
  babies?: BabyRecord[]
  /** The baby that the page shows. */
  baby?: BabyRecord
  choose: (id: BabyRecord['id']) => void
  /** The header's text, by default the baby's name. An empty one keeps the page's own title, without a choice. */
  title?: string
}

/** Puts the baby's name into the page's header. A tap on it opens the sheet to choose another baby. */
export function BabyChooser({ babies, baby, choose, title }: Props) {
  const navigation = useNavigation()
  const [isOpen, setOpen] = useState(false)
  const name = title ?? baby?.name ?? (babies && translate('选择宝宝'))
  useLayoutEffect(() => {
    navigation.setOptions({
      headerTitle:
        title === '' ? undefined : () => !!name && <Title name={name} onPress={() => setOpen(true)} />,
    })
  }, [navigation, name])
  return (
    <BabySheet
      visible={isOpen}
      babies={babies ?? []}
      selectedId={baby?.id}
      choose={choose}
      onClose={() => setOpen(false)}
    />
  )
}

function Title({ name, onPress }: { name: string; onPress: () => void }) {
  const styles = sheet.useDynamicStyle()
  return (
    <TouchableOpacity accessibilityRole="button" {...testID('BABY')} style={styles.title} onPress={onPress}>
      <FontText numberOfLines={1} style={styles.name}>
        {name}
      </FontText>
      <Picture source={require('@/assets/images/arrow_down.png')} style={styles.arrow} />
    </TouchableOpacity>
  )
}

const sheet = QStyleSheet.create({
  title: { minHeight: 44, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 6 },
  name: {
    flexShrink: 1,
    fontSize: 17,
    lineHeight: 24,
    fontWeight: '600',
    color: DynamicColors.navTitleColor,
  },
  arrow: { width: 12, height: 12, tintColor: DynamicColors.navTitleColor },
})
