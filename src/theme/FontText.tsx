import { memo, useMemo } from 'react'
import { Platform, Text, type TextProps } from 'react-native'
import { FontFamilyMap, type FontName, resolveFontStyle, weightOf } from './fonts'

export { FontFamilyMap }

export interface FontTextProps extends TextProps {
  fontFamily?: FontName
}

// A browser takes the letters that a face lacks from its serif one unless it is given another.
const OTHERWISE = Platform.OS === 'web' ? ', System' : ''

/** The face of plain text, for text that one types. */
export const plainFace = { fontFamily: FontFamilyMap.SHN + OTHERWISE }

/** Text in the brand's faces. */
export const FontText = memo(function FontText({ style, fontFamily = 'SHN', ...props }: FontTextProps) {
  const resolved = useMemo(() => {
    const [given, face] = resolveFontStyle(style, fontFamily)
    // Those letters are to be as heavy as the others.
    const fontWeight = (OTHERWISE && weightOf(face.fontFamily)) || face.fontWeight || given.fontWeight
    return [given, { fontFamily: face.fontFamily + OTHERWISE, fontWeight }]
  }, [style, fontFamily])
  return <Text {...props} style={resolved} />
})
