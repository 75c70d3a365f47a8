/** In the browser the app talks to the server it was loaded from. */
export const sandboxOrigin = (host: string) =>
  typeof location === 'undefined' || !location.origin.startsWith('http') ? `http://${host}` : location.origin
