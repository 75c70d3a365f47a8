import { Platform } from 'react-native'

type Drawn = (props: Record<string, any>) => unknown

// Some Android phones cut off the last letters of a text in their own face unless one is named.
const FACE = { fontFamily: '' }

/** The phone's letter size leaves the app's texts as they are designed. */
function withDefaults(file: { default: any }, android = {}) {
  const Original = file.default as Drawn
  const Changed: Drawn = (props) =>
    Original({
      allowFontScaling: false,
      ...props,
      ...(Platform.OS === 'android' && 'fontFamily' in android && { style: [android, props.style] }),
    })
  file.default = Object.assign(Changed, Original, { displayName: 'Text' })
}

// Every text of the app and of its packages comes from these two files.
withDefaults(require('react-native/Libraries/Text/Text'), FACE)
withDefaults(require('react-native/Libraries/Components/TextInput/TextInput'))
