import { Platform, type StyleProp, StyleSheet, type TextStyle } from 'react-native'

/** The brand's fonts by shorthand. */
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

// Browsers take characters that a font lacks from a serif font, unless another one is named.
const FALLBACK_FONT = Platform.OS === 'web' ? ', System' : ''

/** The font of text inputs. */
export const inputFont = { fontFamily: FontFamilyMap.SHN + FALLBACK_FONT }

/** The weight of a font. */
const weightOf = (face = '') =>
  Object.keys(FACE_OF_WEIGHT).find((weight) => FACE_OF_WEIGHT[weight] === face) as TextStyle['fontWeight']

/** The style with its font. With the default font, a weight given as text chooses the font of that weight. */
export function resolveFontStyle(style: StyleProp<TextStyle>, fontFamily: FontName): TextStyle[] {
  const merged = StyleSheet.flatten(style) ?? {}
  const weight = merged.fontWeight
  const face = fontFamily === 'SHN' && typeof weight === 'string' ? FACE_OF_WEIGHT[weight] : undefined
  if (face) return [merged, { fontFamily: face, fontWeight: 'normal' }]
  return [merged, { fontFamily: FontFamilyMap[fontFamily as FontShorthand] ?? fontFamily }]
}

/** The style with one of the brand's fonts, and in browsers with a second one for characters that it lacks. */
export function brandStyle(style: StyleProp<TextStyle>, fontFamily: FontName = 'SHN'): TextStyle[] {
  const [given, face] = resolveFontStyle(style, fontFamily)
  // Characters of the second font are to be as bold as the others.
  const fontWeight = (FALLBACK_FONT && weightOf(face.fontFamily)) || face.fontWeight || given.fontWeight
  return [given, { fontFamily: face.fontFamily + FALLBACK_FONT, fontWeight }]
}

const { fromLeft } = StyleSheet.create({ fromLeft: { textAlign: 'left' } })

/** The style of all texts, also those of libraries and panels. Left-aligned in Arabic, too: pages aren't mirrored. */
export const textStyle = (style: StyleProp<TextStyle>): StyleProp<TextStyle> => [fromLeft, withFont(style)]

/** Gives a text without a font one of the brand's. */
function withFont(style: StyleProp<TextStyle>): StyleProp<TextStyle> {
  // `brandStyle` has already put a family at the end.
  if (Array.isArray(style) && (style.at(-1) as TextStyle | undefined)?.fontFamily) return style
  const { fontFamily, fontWeight = 'normal' } = StyleSheet.flatten(style) ?? {}
  return fontFamily ? style : brandStyle([style, { fontWeight: `${fontWeight}` as TextStyle['fontWeight'] }])
}
