import type { IncomingHttpHeaders } from 'node:http'

/** Host names by which browsers and phones reach this machine; 10.0.2.2 is the Android emulator's. */
const HERE = /^(localhost|[\w.-]+\.localhost|127(\.\d+){3}|\[::1\]|::1|10\.0\.2\.2)$/

/**
 * Against DNS rebinding: a page whose own host name leads to this machine could read all that a loopback server
 * answers.
 */
export const hasOwnName = ({ host = '' }: IncomingHttpHeaders, listensAt: string) =>
  !HERE.test(listensAt) || HERE.test(host.replace(/:\d+$/, ''))

/** Against cross-site requests: any page in the browser can send some here, only the sandbox's own may give orders. */
export function isOwnPage({ host, origin, 'x-forwarded-host': forwarded }: IncomingHttpHeaders) {
  if (origin === undefined) return true
  // Behind a forwarded port the browser knows another host name; foreign pages can't set this header.
  return URL.canParse(origin) && [host, forwarded].includes(new URL(origin).host)
}
