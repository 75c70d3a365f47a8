import type { World } from '../world.ts'

const LONGEST_LEAP = 24 * 3600 * 1000

interface Task {
  due: number
  run: () => void
}

/**
 * Ticks and timers on the world's clock: when a test sets it ahead, all that fell due by then runs. Of a leap longer
 * than a day only one day is simulated; a step back changes nothing.
 */
export class Clock {
  /** Milliseconds simulated so far. */
  elapsed = 0
  private readonly world: World
  private readonly everySecond: (seconds: number) => void
  private tasks: Task[] = []
  private last: number
  private seconds = 0
  private timer: NodeJS.Timeout | undefined

  constructor(world: World, everySecond: (seconds: number) => void) {
    this.world = world
    this.everySecond = everySecond
    this.last = world.now()
    this.arm()
  }

  /** Runs `run` after so many milliseconds; the returned function cancels it. */
  after(delay: number, run: () => void) {
    const task = { due: this.elapsed + this.passed() + delay, run }
    this.tasks.push(task)
    this.arm()
    return () => {
      this.tasks = this.tasks.filter((entry) => entry !== task)
    }
  }

  wait = (delay: number) => new Promise<void>((resolve) => this.after(delay, resolve))

  /** Simulates all up to the world's present time; a test calls it after setting the clock. */
  catchUp = () => {
    this.elapsed += this.passed()
    this.last = this.world.now()
    const seconds = Math.floor(this.elapsed / 1000) - this.seconds
    this.seconds += seconds
    if (seconds > 0) this.everySecond(seconds)
    const due = this.tasks.filter((task) => task.due <= this.elapsed).sort((a, b) => a.due - b.due)
    this.tasks = this.tasks.filter((task) => task.due > this.elapsed)
    for (const task of due) task.run()
    this.arm()
  }

  dispose() {
    clearTimeout(this.timer)
    this.timer = undefined
    this.tasks = []
    this.arm = () => {}
  }

  private passed = () => Math.min(Math.max(this.world.now() - this.last, 0), LONGEST_LEAP)

  private arm = () => {
    clearTimeout(this.timer)
    const next = Math.min((this.seconds + 1) * 1000, ...this.tasks.map((task) => task.due))
    this.timer = setTimeout(this.catchUp, Math.max(next - this.elapsed - this.passed(), 0))
  }
}
