import { type ColorValue, Image, type ImageSourcePropType, TouchableOpacity } from 'react-native'
import { testID } from '@/config/utils/testID'
import { DynamicColors } from '@/theme/kit'

interface Props {
  id: string
  /** For screen readers. */
  name: string
  icon: ImageSourcePropType
  /** By default that of the header's title. */
  color?: ColorValue
  onPress: () => void
}

/** A button at the right of a header that shows only a picture. */
export function HeaderIcon({ id, name, icon, color, onPress }: Props) {
  const defaultColour = DynamicColors.navTitleColor.useDynamicValue()
  return (
    <TouchableOpacity
      accessibilityRole="button"
      {...testID(id)}
      accessibilityLabel={name}
      style={{ width: 60, height: 44, paddingRight: 16, alignItems: 'flex-end', justifyContent: 'center' }}
      onPress={onPress}
    >
      <Image
        source={icon}
        resizeMode="contain"
        style={{ width: 22, height: 22, tintColor: color ?? defaultColour } as object}
      />
    </TouchableOpacity>
  )
}
