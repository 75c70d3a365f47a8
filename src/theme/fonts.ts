import { Platform, type StyleProp, StyleSheet, type TextStyle } from 'react-native'

/** The brand's faces by shorthand. */
export const FontFamilyMap = {
  SHB: 'SourceHanSansCN-Bold',
  SHEL: 'SourceHanSansCN-ExtraLight',
  SHH: 'SourceHanSansCN-Heavy',
  SHL: 'SourceHanSansCN-Light',
  SHM: 'SourceHanSansCN-Medium',
  SHN: 'SourceHanSansCN-Normal',
  SHR: 'SourceHanSansCN-Regular',
  MBK: 'Montserrat-Black',
  MBD: 'Montserrat-Bold',
  MED: 'Montserrat-ExtraBold',
  MET: 'Montserrat-ExtraLight',
  MLT: 'Montserrat-Light',
  MMM: 'Montserrat-Medium',
  MRR: 'Montserrat-Regular',
  MSD: 'Montserrat-SemiBold',
  MTN: 'Montserrat-Thin',
  VBD: 'vivoSans-Bold',
  VDB: 'vivoSans-DemiBold',
  VEB: 'vivoSans-ExtraBold',
  VEL: 'vivoSans-ExtraLight',
  VHV: 'vivoSans-Heavy',
  VLT: 'vivoSans-Light',
  VMD: 'vivoSans-Medium',
  VRR: 'vivoSans-Regular',
  VTN: 'vivoSans-Thin',
} as const

type FontShorthand = keyof typeof FontFamilyMap
export type FontFamily = (typeof FontFamilyMap)[FontShorthand]
/** A shorthand or a full family name. */
export type FontName = FontShorthand | (string & {})

const FACE_OF_WEIGHT: Partial<Record<string, FontFamily>> = {
  100: FontFamilyMap.SHEL,
  200: FontFamilyMap.SHL,
  300: FontFamilyMap.SHN,
  400: FontFamilyMap.SHR,
  500: FontFamilyMap.SHM,
  600: FontFamilyMap.SHB,
  700: FontFamilyMap.SHH,
  800: FontFamilyMap.MBK,
  900: FontFamilyMap.MBD,
  normal: FontFamilyMap.SHR,
  bold: FontFamilyMap.SHH,
}

// A browser takes the letters that a face lacks from its serif one unless it is given another.
const OTHERWISE = Platform.OS === 'web' ? ', System' : ''

/** The face of plain text, for text that one types. */
export const plainFace = { fontFamily: FontFamilyMap.SHN + OTHERWISE }

/** How heavy a face is. */
const weightOf = (face = '') =>
  Object.keys(FACE_OF_WEIGHT).find((weight) => FACE_OF_WEIGHT[weight] === face) as TextStyle['fontWeight']

/** The style with its face. For the default face a weight given as text becomes a face of its own. */
export function resolveFontStyle(style: StyleProp<TextStyle>, fontFamily: FontName): TextStyle[] {
  const merged = StyleSheet.flatten(style) ?? {}
  const weight = merged.fontWeight
  const face = fontFamily === 'SHN' && typeof weight === 'string' ? FACE_OF_WEIGHT[weight] : undefined
  if (face) return [merged, { fontFamily: face, fontWeight: 'normal' }]
  return [merged, { fontFamily: FontFamilyMap[fontFamily as FontShorthand] ?? fontFamily }]
}

/** The style as the screen kit takes it: with a face of ours, and in browsers with another for letters that it lacks. */
export function brandStyle(style: StyleProp<TextStyle>, fontFamily: FontName = 'SHN'): TextStyle[] {
  const [given, face] = resolveFontStyle(style, fontFamily)
  // Those letters are to be as heavy as the others.
  const fontWeight = (OTHERWISE && weightOf(face.fontFamily)) || face.fontWeight || given.fontWeight
  return [given, { fontFamily: face.fontFamily + OTHERWISE, fontWeight }]
}

const { fromLeft } = StyleSheet.create({ fromLeft: { textAlign: 'left' } })

/** What every text begins with, whoever draws it: the pages keep their sides, also where a language runs to the left. */
export const textStyle = (style: StyleProp<TextStyle>): StyleProp<TextStyle> => [fromLeft, withFace(style)]

/** A text that names no face gets one of ours: the app has one typeface. */
function withFace(style: StyleProp<TextStyle>): StyleProp<TextStyle> {
  // Ours name it at the end.
  if (Array.isArray(style) && (style.at(-1) as TextStyle | undefined)?.fontFamily) return style
  const { fontFamily, fontWeight = 'normal' } = StyleSheet.flatten(style) ?? {}
  return fontFamily ? style : brandStyle([style, { fontWeight: `${fontWeight}` as TextStyle['fontWeight'] }])
}
