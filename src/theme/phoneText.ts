// Replaces React Native's Text on phones (metro.config.js), also in libraries and panels.
import { useContext } from 'react'
import type { StyleProp, TextStyle } from 'react-native'
import { textStyle } from './fonts'

const Original = require('react-native/Libraries/Text/Text').default
const WithinText = require('react-native/Libraries/Text/TextAncestorContext').default

/**
 * By default Android adds space above and below a text for the font's tallest character. With Source Han Sans that
 * doubles the height of a line.
 */
export const withoutPadding: TextStyle = { includeFontPadding: false }

/**
 * React Native's Text in the app's font. It ignores the font size that is set on the phone, since pages are designed
 * for fixed sizes. `undefined` is replaced as well: libraries pass it on when they weren't given `allowFontScaling`.
 */
export default function Text(props: { allowFontScaling?: boolean; style?: StyleProp<TextStyle> }) {
  // A nested text inherits the outer one's font.
  const style = useContext(WithinText) ? props.style : [withoutPadding, textStyle(props.style)]
  return Original({ ...props, allowFontScaling: props.allowFontScaling ?? false, style })
}
