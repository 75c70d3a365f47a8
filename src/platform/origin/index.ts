/** Where a development build on a phone finds the sandbox. */
export const sandboxOrigin = (host: string) => `http://${host}`
