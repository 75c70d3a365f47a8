import { Dimensions } from 'react-native'

const { width, height } = Dimensions.get('window')

/** The phone's window as it was when the app started. */
export const window = { width, height }
export const isSmallDevice = width < 375

export const deviceWidth = width
export const deviceHeight = height
export const vw = (percent: number) => (width * percent) / 100
export const vh = (percent: number) => (height * percent) / 100
