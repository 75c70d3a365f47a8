const values = new Map<string, unknown>()

/** App-wide values that are found by name, such as the root navigator under "navigation". */
export const setData = (key: string, value: unknown) => void values.set(key, value)
export const getData = <T = unknown>(key: string) => values.get(key) as T | undefined
