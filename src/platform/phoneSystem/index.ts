import { Platform } from 'react-native'

/** Where the two kinds of phones go different ways: what is bought in the phone's own store, its own dialogs. */
export const isIPhone = () => Platform.OS === 'ios'
