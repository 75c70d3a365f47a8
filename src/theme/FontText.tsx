/*
 * Draws a text in the style that `brandStyle` works out, with `SHN` as the font when none is
 * given.
 */
import { memo, useMemo } from 'react'
import { Text, type TextProps } from 'react-native'
import { brandStyle, FontFamilyMap, type FontName } from './fonts'

export { FontFamilyMap }

export interface FontTextProps extends TextProps {
  fontFamily?: FontName
}

/** A text in one of the brand's fonts. */
export const FontText = memo(function FontText({ style, fontFamily, ...props }: FontTextProps) {
  // A style object written inline is new at each render and is resolved again.
  const resolved = useMemo(() => brandStyle(style, fontFamily), [style, fontFamily])
  return <Text {...props} style={resolved} />
})
