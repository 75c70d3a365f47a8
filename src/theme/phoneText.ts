// Stands in for the screen kit's own file in the phone's bundle (metro.config.js), so that every text comes by here.
import { useContext } from 'react'
import type { StyleProp, TextStyle } from 'react-native'
import { textStyle } from './fonts'

const Original = require('react-native/Libraries/Text/Text').default
const WithinText = require('react-native/Libraries/Text/TextAncestorContext').default

/** The phone's letter size leaves the app's texts as they are designed. */
export default function Text(props: { style?: StyleProp<TextStyle> }) {
  // A text within another one has that one's face.
  const style = useContext(WithinText) ? props.style : textStyle(props.style)
  return Original({ allowFontScaling: false, ...props, style })
}
