/** In browsers the app is served by the sandbox itself. */
export const sandboxOrigin = (host: string) =>
  typeof location === 'undefined' || !location.origin.startsWith('http') ? `http://${host}` : location.origin
