import { Animated, Easing, Platform } from 'react-native'
import { type Change, over } from '../story/motions'

type Key = 'opacity' | 'x' | 'y' | 'scale'
type Look = Partial<Record<Key, number>>

const useNativeDriver = Platform.OS !== 'web'

/** Slowly away, and softly to rest. */
export const LEAVING = [0.4, 0, 0.2, 1] as const
export const EVEN = Easing.bezier(0.25, 0.1, 0.25, 1)

/** Something that comes, moves and goes. */
export class Part {
  private readonly values = {} as Record<Key, Animated.Value>
  private readonly start: Look

  constructor(start: Look) {
    this.start = start
    for (const [key, value] of Object.entries(start)) this.values[key as Key] = new Animated.Value(value)
  }

  get style() {
    const { opacity, x, y, scale } = this.values
    const transform = [x && { translateX: x }, y && { translateY: y }, scale && { scale }].filter(Boolean)
    return { opacity, transform }
  }

  /** Its changes side by side, after a pause in milliseconds. */
  to(changes: Partial<Record<Key, [to: number, change: Change]>>, pause = 0) {
    const moves = Object.entries(changes).map(([key, [toValue, change]]) => {
      const value = this.values[key as Key]
      const config = { ...change, toValue, useNativeDriver }
      return 'duration' in config ? Animated.timing(value, config) : Animated.spring(value, config)
    })
    return Animated.sequence([Animated.delay(pause), Animated.parallel(moves)])
  }

  /** Back to its first look, at once. */
  again = () =>
    this.to(
      Object.fromEntries(
        Object.entries(this.start).map(([key, value]) => [key, [value, over(0, 0, 0, 1, 1)]]),
      ),
    )
}

/** Resolves when it has ended, also when something has ended it before its time. */
export const run = (animation: Animated.CompositeAnimation) =>
  new Promise<void>((done) => animation.start(() => done()))

export const pause = (milliseconds: number) => new Promise((done) => setTimeout(done, milliseconds))
