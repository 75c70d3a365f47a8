/** One step of start-up. Whatever happens in it, the next one follows. */
export async function step<T>(name: string, run: () => T | Promise<T>): Promise<T | undefined> {
  try {
    return await run()
  } catch (error) {
    console.warn(`The start-up step "${name}" failed.`, error)
  }
}

/** The functions that stop what start-up has started. They run when the root component unmounts. */
export class Cleanups {
  private readonly list: (() => void)[] = []
  private ended = false

  add(stop: (() => void) | undefined) {
    if (!stop) return
    if (this.ended) stop()
    else this.list.push(stop)
  }

  /** Like `setTimeout`. */
  later(run: () => void, milliseconds: number) {
    const timer = setTimeout(run, milliseconds)
    this.add(() => clearTimeout(timer))
  }

  run() {
    this.ended = true
    for (const stop of this.list.splice(0).reverse()) stop()
  }
}
