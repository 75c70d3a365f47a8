// Stands in for the screen kit's own file in the phone's bundle (metro.config.js), so that every text comes by here.
import { useContext } from 'react'
import { Platform, type StyleProp, StyleSheet, type TextStyle } from 'react-native'

const Original = require('react-native/Libraries/Text/Text').default
const WithinText = require('react-native/Libraries/Text/TextAncestorContext').default

// A face that is chosen by its name comes in normal and bold only; the other weights have names of their own.
const FACES: Partial<Record<string, string>> = {
  100: 'sans-serif-thin',
  200: 'sans-serif-light',
  300: 'sans-serif-light',
  500: 'sans-serif-medium',
  600: 'sans-serif-medium',
  900: 'sans-serif-black',
}

/**
 * Android measures a text without a named face in one of the phone's faces and draws it in another. Where the owner or
 * the maker has changed one of them, the last letters don't fit.
 */
function withFace(style: StyleProp<TextStyle>): StyleProp<TextStyle> {
  const { fontFamily, fontWeight = 'normal' } = StyleSheet.flatten(style) ?? {}
  return fontFamily ? style : [style, { fontFamily: FACES[fontWeight] ?? 'sans-serif' }]
}

/** The phone's letter size leaves the app's texts as they are designed. */
export default function Text(props: { style?: StyleProp<TextStyle> }) {
  // A text within another one has that one's face.
  const style = useContext(WithinText) || Platform.OS !== 'android' ? props.style : withFace(props.style)
  return Original({ allowFontScaling: false, ...props, style })
}
