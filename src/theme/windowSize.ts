import { Dimensions } from 'react-native'

const { width, height } = Dimensions.get('window')

/** The phone's window as it was when the app started. */
export const window = { width, height }
export const isSmallDevice = width < 375
