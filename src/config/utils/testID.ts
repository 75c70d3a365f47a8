import { Platform } from 'react-native'

/** Marks a control for accessibility and for automated tests. */
export const testID = (label: string) =>
  Platform.OS === 'android'
    ? { accessible: true, accessibilityLabel: label, testID: label, nativeID: label }
    : { testID: label, nativeID: label }
