/** In a browser gestures need no root; their package comes with the pages that use it. */
export { View as GestureRoot } from 'react-native'
