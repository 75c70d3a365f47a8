/**
 * All data of a sandbox, in memory. Each resource creates its own slice when it first needs it, so that a new world is
 * enough to reset everything.
 */
export class World {
  private readonly slices = new Map<string, unknown>()
  private clockShift = 0

  /** The sandbox's own clock, in milliseconds. */
  now = () => Date.now() + this.clockShift
  seconds = () => Math.floor(this.now() / 1000)

  setClock(time: number) {
    this.clockShift = time - Date.now()
  }

  slice<T>(name: string, create: (world: World) => T): T {
    if (!this.slices.has(name)) this.slices.set(name, create(this))
    return this.slices.get(name) as T
  }

  /** Ends what slices keep running, such as the clocks of appliances. */
  dispose() {
    for (const slice of this.slices.values()) (slice as { dispose?: () => void } | undefined)?.dispose?.()
    this.slices.clear()
  }
}
