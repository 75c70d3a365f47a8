import { Platform } from 'react-native'

/** On a phone the screen moves on while the app's own code is busy; a browser can't do that. */
export const useNativeDriver = Platform.OS !== 'web'

/** For a movement without end: where there is no such driver, long lists would wait for it. */
export const endless = { useNativeDriver, isInteraction: false }
