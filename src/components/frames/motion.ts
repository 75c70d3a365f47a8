import { Platform } from 'react-native'
import { Easing } from 'react-native-reanimated'

const spring = (damping: number, stiffness: number, mass: number) => ({
  damping,
  stiffness,
  mass,
  overshootClamping: true,
})

export const SEGMENT_FILLED_SPRING = spring(26, 138, 0.95)
export const SEGMENT_PILL_SPRING = spring(30, 108, 1.05)
export const SEGMENT_LABEL_SPRING = spring(24, 148, 0.82)
export const SILKY_TAB_SPRING = { damping: 28, stiffness: 88, mass: 1.18 }
export const ELEGANT_REFRESH_SPRING = spring(28, 96, 1)
export const LIST_ROW_REVEAL_SPRING = spring(26, 132, 0.9)
/** Entrance of a new period's content: after a change of its length, a step on or back, a choice in the calendar. */
export const SCHEME_C_TYPE_ENTER_SPRING = spring(30, 110, 1)
export const SCHEME_C_RANGE_ENTER_SPRING = spring(29, 112, 1)
export const SCHEME_C_CALENDAR_ENTER_SPRING = spring(34, 88, 1.05)
export const SCHEME_C_EXIT_TIMING = { duration: 200, easing: Easing.bezier(0.4, 0, 0.8, 0.6) }

/** Android phones fade whole pages badly: pages stay opaque there, or are covered by a view that fades in. */
export const USE_CONTENT_OPACITY = Platform.OS !== 'android'
/** Background colour of all pages with records. */
export const ANIM_CONTENT_BG = '#F7F8FA'
