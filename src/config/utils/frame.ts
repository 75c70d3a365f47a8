/** Milliseconds after which `afterFrame` resolves in any case: in the background no frame is drawn. */
const MAX_WAIT = 1500

/** The promise for the next frame, shared by all callers. */
let next: Promise<void> | undefined

/** Resolves once the latest changes are on screen: for work that must not delay them. */
export function afterFrame() {
  next ??= new Promise<void>((resolve) => {
    const end = () => {
      cancelAnimationFrame(frame)
      clearTimeout(timer)
      next = undefined
      setTimeout(resolve)
    }
    const frame = requestAnimationFrame(end)
    const timer = setTimeout(end, MAX_WAIT)
  })
  return next
}
