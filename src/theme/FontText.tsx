import { memo, useMemo } from 'react'
import { Platform, Text, type TextProps } from 'react-native'
import { type FontName, resolveFontStyle } from './fonts'

export { FontFamilyMap } from './fonts'

export interface FontTextProps extends TextProps {
  fontFamily?: FontName
}

// A browser takes the letters that a face lacks from its serif one unless it is given another.
const OTHERWISE = Platform.OS === 'web' ? ', System' : ''

/** Text in the brand's faces. */
export const FontText = memo(function FontText({ style, fontFamily = 'SHN', ...props }: FontTextProps) {
  const resolved = useMemo(() => {
    const [given, face] = resolveFontStyle(style, fontFamily)
    return [given, { ...face, fontFamily: face.fontFamily + OTHERWISE }]
  }, [style, fontFamily])
  return <Text {...props} style={resolved} />
})
