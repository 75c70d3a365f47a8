// Stands in for the screen kit's own file in the phone's bundle (metro.config.js), so that every text comes by here.
import { Platform } from 'react-native'

const Original = require('react-native/Libraries/Text/Text').default

// Some Android phones cut off the last letters of a text in their own face unless one is named.
const ownFace = { fontFamily: '' }

/** The phone's letter size leaves the app's texts as they are designed. */
export default function Text(props: { style?: unknown }) {
  const style = Platform.OS === 'android' ? [ownFace, props.style] : props.style
  return Original({ allowFontScaling: false, ...props, style })
}
