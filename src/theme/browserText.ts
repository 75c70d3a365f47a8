// Stands in for the screen kit's own file in browsers, as phoneText.ts does on phones.
import { forwardRef, useContext } from 'react'
import type { StyleProp, TextStyle } from 'react-native'
import { textStyle } from './fonts'

// By its file: the bundler has one answer for a name, and everybody else's is this module.
const Original = require('react-native-web/dist/exports/Text/index.js').default
const WithinText = require('react-native-web/dist/exports/Text/TextAncestorContext').default

export default forwardRef(function Text(props: { style?: StyleProp<TextStyle> }, ref) {
  const style = useContext(WithinText) ? props.style : textStyle(props.style)
  return Original.render({ ...props, style }, ref)
})
