/** In the background nothing is drawn; then it doesn't take longer than this. */
const LONGEST = 1500

/** Resolves once what was changed last can be seen: for work that a first sight needn't wait for. */
export const afterFrame = () =>
  new Promise<void>((resolve) => {
    requestAnimationFrame(() => setTimeout(resolve))
    setTimeout(resolve, LONGEST)
  })
