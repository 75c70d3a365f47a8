import type { IncomingHttpHeaders } from 'node:http'

/** This machine as its browsers and phones call it; 10.0.2.2 is the Android emulator's name for it. */
const HERE = /^(localhost|[\w.-]+\.localhost|127(\.\d+){3}|\[::1\]|::1|10\.0\.2\.2)$/

/** A page whose own name leads to this machine could otherwise read all that a loopback server says. */
export const hasOwnName = ({ host = '' }: IncomingHttpHeaders, listensAt: string) =>
  !HERE.test(listensAt) || HERE.test(host.replace(/:\d+$/, ''))

/** Any page in the same browser can send something here; only the sandbox's own may give orders. */
export function isOwnPage({ host, origin, 'x-forwarded-host': forwarded }: IncomingHttpHeaders) {
  if (origin === undefined) return true
  // Behind a forwarded port the browser knows another name; a foreign page can't set that header unasked.
  return URL.canParse(origin) && [host, forwarded].includes(new URL(origin).host)
}
