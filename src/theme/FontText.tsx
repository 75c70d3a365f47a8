import { memo, useMemo } from 'react'
import { Text, type TextProps } from 'react-native'
import { type FontName, resolveFontStyle } from './fonts'

export { FontFamilyMap } from './fonts'

export interface FontTextProps extends TextProps {
  fontFamily?: FontName
}

/** Text in the brand's faces. */
export const FontText = memo(function FontText({ style, fontFamily = 'SHN', ...props }: FontTextProps) {
  const resolved = useMemo(() => resolveFontStyle(style, fontFamily), [style, fontFamily])
  return <Text {...props} style={resolved} />
})
