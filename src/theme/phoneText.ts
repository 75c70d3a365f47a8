// Replaces React Native's Text in the phone's bundle (metro.config.js), also for libraries and panels.
import { useContext } from 'react'
import type { StyleProp, TextStyle } from 'react-native'
import { textStyle } from './fonts'

const Original = require('react-native/Libraries/Text/Text').default
const WithinText = require('react-native/Libraries/Text/TextAncestorContext').default

/**
 * Android makes room above and below a text for the tallest letter of its typeface; in Source Han Sans that doubles the
 * height of a line.
 */
export const withoutPadding: TextStyle = { includeFontPadding: false }

/**
 * A text of React Native, in the app's typeface. The phone's letter size doesn't change it: the pages are designed for
 * texts as they are. Libraries hand on `allowFontScaling: undefined`, which counts as not given.
 */
export default function Text(props: { allowFontScaling?: boolean; style?: StyleProp<TextStyle> }) {
  // A nested text inherits the outer one's font.
  const style = useContext(WithinText) ? props.style : [withoutPadding, textStyle(props.style)]
  return Original({ ...props, allowFontScaling: props.allowFontScaling ?? false, style })
}
