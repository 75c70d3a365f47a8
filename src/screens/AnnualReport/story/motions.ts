/*
 * Describes how elements of the story come in, and turns these descriptions into animations and
 * styles. A `Motion` gives each animated property a start, an entering change and a quick one for
 * after a tap. `Entrance` creates the values from the starts, passes them to `animateTo` with one
 * of the two changes, and `styleOf` binds them to a view. The end isn't part of a motion:
 * `Entrance` supplies it.
 */
import { Animated, Easing } from 'react-native'
import { useNativeDriver } from '@/platform/nativeDriver'

/**
 * `duration` marks a timing, the other two are springs. The spring forms mustn't be mixed, as
 * React Native accepts just one set of spring parameters at a time.
 */
export type Change =
  | { duration: number; easing: (time: number) => number }
  | { tension: number; friction: number }
  | { damping: number; stiffness: number; mass: number }

/** The start of a value, its animation to the end, and the quick one after a tap. */
type Course = [from: number, enters: Change, settles: Change]
/**
 * A property that is left out isn't animated and gets no value.
 */
export type Motion = Partial<Record<'opacity' | 'x' | 'y' | 'scale', Course>>

/**
 * The curve is given as x1, y1, x2, y2 of a cubic Bezier; both x have to lie between 0 and 1, or
 * `Easing.bezier` throws.
 */
export const timing = (duration: number, ...curve: [number, number, number, number]): Change => ({
  duration,
  easing: Easing.bezier(...curve),
})
export const spring = (tension: number, friction: number): Change => ({ tension, friction })
export const dampedSpring = (damping: number, stiffness: number, mass: number): Change => ({
  damping,
  stiffness,
  mass,
})

/**
 * Sets no starting value: the animation goes on from where the value is, so a tap in the middle
 * causes no jump.
 */
export function animateTo(value: Animated.Value, toValue: number, change: Change) {
  const config = { ...change, toValue, useNativeDriver }
  return 'duration' in config ? Animated.timing(value, config) : Animated.spring(value, config)
}

export type AnimatedValues = Partial<Record<keyof Motion, Animated.Value>>

/**
 * Without any values the opacity is undefined and the transform empty, so an element that no step
 * names is simply visible.
 */
export function styleOf({ opacity, x, y, scale }: AnimatedValues) {
  // An animated value is an object and therefore truthy even at 0, so this drops just the missing
  // ones. Moving comes before scaling, which keeps distances in full points: -25 at a scale of
  // 0.96 is still 25 points, not 24.
  const transform = [x && { translateX: x }, y && { translateY: y }, scale && { scale }]
  return { opacity, transform: transform.filter((one) => !!one) }
}

/** The curve of most fades. */
export const SOFT = [0.25, 0.46, 0.45, 0.94] as const
const settlingScale = dampedSpring(14, 100, 0.8)

export const ground: Motion = {
  opacity: [0, timing(800, 0.25, 0.1, 0.25, 1), timing(380, ...SOFT)],
  scale: [1.08, timing(1100, 0.34, 0.01, 0.34, 1), dampedSpring(15, 100, 0.8)],
}

export const line: Motion = {
  opacity: [0, timing(850, ...SOFT), timing(300, ...SOFT)],
  x: [-25, timing(950, 0.34, 0.1, 0.22, 1), dampedSpring(12, 120, 0.9)],
  scale: [0.96, timing(900, 0.33, 0.46, 0.45, 0.94), settlingScale],
}

/** `fade`: milliseconds that the figure takes to appear after a tap. */
export const figure = (fade = 320): Motion => ({
  opacity: [0, timing(800, 0.4, 0, 0.2, 1), timing(fade, ...SOFT)],
  y: [12, timing(900, ...SOFT), dampedSpring(14, 100, 0.9)],
  scale: [0.92, spring(35, 10), dampedSpring(13, 110, 0.85)],
})

export const closing: Motion = {
  opacity: [0, timing(900, ...SOFT), timing(300, ...SOFT)],
  y: [20, timing(1000, 0.33, 0.1, 0.22, 1), dampedSpring(15, 90, 0.9)],
  scale: [0.95, spring(40, 8), settlingScale],
}

/**
 * The entering spring is weakly damped, so the button grows slightly beyond its size before it
 * settles.
 */
export const button: Motion = {
  opacity: [0, { duration: 400, easing: Easing.out(Easing.quad) }, timing(280, ...SOFT)],
  scale: [0.8, spring(50, 6), dampedSpring(10, 150, 0.7)],
}

export const chart: Motion = {
  opacity: [0, timing(800, ...SOFT), timing(320, ...SOFT)],
  y: [20, timing(900, 0.34, 0.1, 0.22, 1), dampedSpring(14, 100, 0.9)],
  scale: [0.95, timing(850, 0.33, 0.46, 0.45, 0.94), settlingScale],
}
