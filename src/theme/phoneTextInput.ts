// Stands in for the screen kit's own file in the phone's bundle, as phoneText.ts does.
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
