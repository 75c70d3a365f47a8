import { Animated } from 'react-native'
import { type Motion, type Moved, styleOf, towards } from './motions'

/** A pause in milliseconds, and what moves after it, side by side. */
export type Step = [pause: number, moves: Record<string, Motion>]

const ENDS = { opacity: 1, x: 0, y: 0, scale: 1 }

/** How the elements of a page come in, one step after the other. */
export class Entrance {
  /** At rest or on the way to it: a tap has nothing more to complete. */
  isComplete = false
  private running?: Animated.CompositeAnimation
  private readonly values: Record<string, Moved> = {}

  private readonly steps: Step[]

  constructor(steps: Step[]) {
    this.steps = steps
    for (const [name, motion] of steps.flatMap(([, moves]) => Object.entries(moves))) {
      const courses = Object.entries(motion).map(([key, [from]]) => [key, new Animated.Value(from)])
      this.values[name] = Object.fromEntries(courses)
    }
  }

  styleOf = (name: string) => styleOf(this.values[name] ?? {})

  start() {
    const steps = this.steps.flatMap(([pause, moves]) => [Animated.delay(pause), this.group(moves, 1)])
    this.run(Animated.sequence(steps))
  }

  /** Brings every element to its place from where it is, each some milliseconds after the one before. */
  settle(interval: number) {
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

  /** All is in its place at once. */
  finish() {
    this.stop()
    this.isComplete = true
    for (const values of Object.values(this.values)) {
      for (const [key, value] of Object.entries(values)) value.setValue(ENDS[key as keyof Motion])
    }
  }

  private run(animation: Animated.CompositeAnimation) {
    this.running = animation
    animation.start(() => {
      this.isComplete = true
    })
  }

  private group(moves: Record<string, Motion>, change: 1 | 2) {
    const courses = Object.entries(moves).flatMap(([name, motion]) =>
      Object.entries(motion).map(([key, course]) => {
        const value = this.values[name][key as keyof Motion]!
        return towards(value, ENDS[key as keyof Motion], course[change])
      }),
    )
    return Animated.parallel(courses)
  }
}
