import { Animated } from 'react-native'
import { type AnimatedValues, animateTo, type Motion, styleOf } from './motions'

/** A pause in milliseconds, and the animations that start together after it, by element. */
export type Step = [pause: number, moves: Record<string, Motion>]

const ENDS = { opacity: 1, x: 0, y: 0, scale: 1 }

/** The entrance animation of a page's elements, step by step. */
export class Entrance {
  /** The animation has ended, or a tap has already cut it short: the next tap turns the page. */
  animationCompleted = false
  private running?: Animated.CompositeAnimation
  private readonly values: Record<string, AnimatedValues> = {}

  private readonly steps: Step[]

  constructor(steps: Step[]) {
    this.steps = steps
    for (const [name, motion] of steps.flatMap(([, moves]) => Object.entries(moves))) {
      const courses = Object.entries(motion).map(([key, [from]]) => [key, new Animated.Value(from)])
      this.values[name] = Object.fromEntries(courses)
    }
  }

  styleOf = (name: string) => styleOf(this.values[name] ?? {})

  runEntranceAnimation() {
    const steps = this.steps.flatMap(([pause, moves]) => [Animated.delay(pause), this.group(moves, 1)])
    this.run(Animated.sequence(steps))
  }

  /**
   * Cuts the animation short: moves all elements to their places from where they are, with `interval` milliseconds
   * between the steps.
   */
  skipAnimation(interval: number) {
    this.stop()
    this.run(
      Animated.stagger(
        interval,
        this.steps.map(([, moves]) => this.group(moves, 2)),
      ),
    )
  }

  stop() {
    this.running?.stop()
  }

  /** Puts all elements in their places without any animation. */
  finish() {
    this.stop()
    this.animationCompleted = true
    for (const values of Object.values(this.values)) {
      for (const [key, value] of Object.entries(values)) value.setValue(ENDS[key as keyof Motion])
    }
  }

  private run(animation: Animated.CompositeAnimation) {
    this.running = animation
    animation.start(() => {
      this.animationCompleted = true
    })
  }

  private group(moves: Record<string, Motion>, change: 1 | 2) {
    const courses = Object.entries(moves).flatMap(([name, motion]) =>
      Object.entries(motion).map(([key, course]) => {
        const value = this.values[name][key as keyof Motion]!
        return animateTo(value, ENDS[key as keyof Motion], course[change])
      }),
    )
    return Animated.parallel(courses)
  }
}
