import { Platform } from 'react-native'

/** For features that differ between the systems, such as purchases: browsers can simulate both. */
export const isIPhone = () => Platform.OS === 'ios'
