/*
 * Chooses a tab's picture and tint by whether the tab is open: the selected picture in the theme's
 * tint, or the other one in a grey that depends on dark mode. The caller's style comes last, so it
 * can override size, margin and tint.
 */
import type { ImageSourcePropType } from 'react-native'
import { useDarkMode } from '@/theme/darkMode'
import { type Theme, withTheme } from '@/theme/kit'
import { Picture, type PictureProps } from './Picture'

interface TabIconProps {
  image: ImageSourcePropType
  selectImage: ImageSourcePropType
  focused: boolean
  size?: number
  style?: PictureProps['style']
  theme: Theme
}

/** An icon of the bottom tab bar, tinted while its tab is open. */
export const TabIcon = withTheme(function TabIcon({
  image,
  selectImage,
  focused,
  size = 26,
  style,
  theme,
}: TabIconProps) {
  const inactiveColour = useDarkMode() ? '#979797' : '#3d3d3d'
  const colour = focused ? theme.tintColor : inactiveColour
  return (
    <Picture
      source={focused ? selectImage : image}
      resizeMode="contain"
      style={[{ width: size, height: size, marginBottom: -3, tintColor: colour }, style]}
    />
  )
})
