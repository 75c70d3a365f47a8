import { initialWindowMetrics } from 'react-native-safe-area-context'

const { top, bottom } = initialWindowMetrics?.insets ?? { top: 0, bottom: 0 }

/** Whether the phone has a bar at its bottom edge instead of a home button. */
export const hasHomeIndicator = () => bottom > 0
export const getStatusBarHeight = () => top
export const getBottomSpace = () => bottom
