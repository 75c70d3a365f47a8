// Replaces react-native-web's Text (metro.config.js), as phoneText.ts replaces React Native's on phones.
import { forwardRef, useContext } from 'react'
import type { StyleProp, TextStyle } from 'react-native'
import { textStyle } from './fonts'

// With `/index.js`, since Metro resolves each name once for all modules, and the shorter one leads to this file.
const Original = require('react-native-web/dist/exports/Text/index.js').default
const WithinText = require('react-native-web/dist/exports/Text/TextAncestorContext').default

export default forwardRef(function Text(props: { style?: StyleProp<TextStyle> }, ref) {
  const style = useContext(WithinText) ? props.style : textStyle(props.style)
  return Original.render({ ...props, style }, ref)
})
