import type { ViewStyle } from 'react-native'

/** Style of the button that saves feedings and the appliances to synchronise. */
export const saveButton = (height: number): ViewStyle => ({
  height,
  borderRadius: height / 2,
  backgroundImage: 'linear-gradient(to right, #FF8E55, #FE6B00)',
  boxShadow: '0px 4px 8px rgba(254,107,0,0.25)',
})
