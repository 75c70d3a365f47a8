/*
 * Defines animation curves: `EASE_OUT` slows down, `EASE_IN` speeds up, `SINE` does both.
 */
import { Easing } from 'react-native-reanimated'

export const EASE_OUT = Easing.bezier(0.22, 0.61, 0.36, 1)
export const EASE_IN = Easing.bezier(0.4, 0, 1, 1)
export const SINE = Easing.inOut(Easing.sin)
