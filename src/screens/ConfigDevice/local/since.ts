/** The time since then as the statistics count it, to half a second. */
export const since = (time: number) => `${Math.round((Date.now() - time) / 500) / 2}s`
