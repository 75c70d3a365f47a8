import { Animated, Easing } from 'react-native'
import { type AnimatedValues, animateTo, type Change, type Motion, styleOf } from '../story/motions'

type Key = keyof Motion

/** Bézier curve that starts slowly and ends softly. */
export const LEAVING = [0.4, 0, 0.2, 1] as const
export const EVEN = Easing.bezier(0.25, 0.1, 0.25, 1)

/** The animated values of one element, and the style made of them. */
export class Part {
  private readonly values: AnimatedValues
  readonly style: ReturnType<typeof styleOf>

  constructor(start: Partial<Record<Key, number>>) {
    const values = Object.entries(start).map(([key, value]) => [key, new Animated.Value(value)])
    this.values = Object.fromEntries(values)
    this.style = styleOf(this.values)
  }

  /** An animation of all given changes at the same time, after a pause in milliseconds. */
  to(changes: Partial<Record<Key, [to: number, change: Change]>>, pause = 0) {
    const moves = Object.entries(changes).map(([key, [end, change]]) =>
      animateTo(this.values[key as Key]!, end, change),
    )
    return Animated.sequence([Animated.delay(pause), Animated.parallel(moves)])
  }
}

/** Resolves when the animation has ended or was stopped. */
export const run = (animation: Animated.CompositeAnimation) =>
  new Promise<void>((done) => animation.start(() => done()))
