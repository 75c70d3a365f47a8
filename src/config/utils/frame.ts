/** In the background nothing is drawn; then it doesn't take longer than this. */
const LONGEST = 1500

/** Shared by all who wait for the same frame. */
let next: Promise<void> | undefined

/** Resolves once what was changed last can be seen: for work that a first sight needn't wait for. */
export function afterFrame() {
  next ??= new Promise<void>((resolve) => {
    const end = () => {
      cancelAnimationFrame(frame)
      clearTimeout(timer)
      next = undefined
      setTimeout(resolve)
    }
    const frame = requestAnimationFrame(end)
    const timer = setTimeout(end, LONGEST)
  })
  return next
}
