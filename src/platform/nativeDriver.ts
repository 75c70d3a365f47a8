import { Platform } from 'react-native'

/** For `Animated`: phones run animations natively, even while JavaScript is busy. Browsers have no native driver. */
export const useNativeDriver = Platform.OS !== 'web'
