/** Browsers need no root view for gestures, so that the library is only loaded with pages that use it. */
export { View as GestureRoot } from 'react-native'
