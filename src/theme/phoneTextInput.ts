// Stands in for the screen kit's own file in the phone's bundle, as phoneText.ts does.
const Original = require('react-native/Libraries/Components/TextInput/TextInput').default

export default function TextInput(props: object) {
  return Original({ allowFontScaling: false, ...props })
}

Object.assign(TextInput, Original)
