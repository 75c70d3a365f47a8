import { Platform } from 'react-native'

/** On a phone the screen moves on while the app's own code is busy; a browser can't do that. */
export const useNativeDriver = Platform.OS !== 'web'
