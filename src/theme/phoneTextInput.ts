// Replaces React Native's TextInput on phones (metro.config.js), as phoneText.ts does with Text.
import type { StyleProp, TextStyle } from 'react-native'
import { withoutPadding } from './phoneText'

const Original = require('react-native/Libraries/Components/TextInput/TextInput').default

export default function TextInput(props: { allowFontScaling?: boolean; style?: StyleProp<TextStyle> }) {
  return Original({
    ...props,
    allowFontScaling: props.allowFontScaling ?? false,
    style: [withoutPadding, props.style],
  })
}

Object.assign(TextInput, Original)
