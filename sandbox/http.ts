import type { Context, Hono } from 'hono'
import type { ContentfulStatusCode } from 'hono/utils/http-status'
import { type Account, accounts } from './accounts.ts'
import type { Language } from './language.ts'
import { inLanguage } from './messages.ts'
import type { World } from './world.ts'

/** `language`: that of the caller's account, else of the browser. */
interface CallContext {
  Variables: { body: any; language: Language }
}
export type App = Hono<CallContext>
export type Call = Context<CallContext>

/** A resource adds its calls to the server; `world()` returns the present world, which a reset replaces. */
export type Resource = (app: App, world: () => World) => void

/** The brand backend's answer envelope. */
export const ok = (c: Call, data: unknown = {}) => c.json({ code: 200, message: '', data: data as any })
export const fail = (c: Call, code: number, message = '') =>
  c.json({ code, message: inLanguage(message, c.get('language')), data: {} })

/** The app logs out when it gets this code. */
export const NO_SESSION = 505
export const FORBIDDEN = 403

/** Thrown inside a call to answer with a code at once. */
export class Refusal extends Error {
  readonly code: number
  constructor(code: number, message = '') {
    super(message)
    this.code = code
  }
}

/** The account behind the call's session token; without a valid one the call ends with 505. */
export function caller(c: Call, world: World): Account {
  const account = accounts(world).bySession(c.req.header('authorization') ?? '')
  if (!account) throw new Refusal(NO_SESSION, 'The session has ended')
  return account
}

/** The caller's own data: the `data` of the request envelope, or the body as it came without one. */
export async function readBody(c: Call): Promise<any> {
  const text = await c.req.text()
  if (!text) return undefined
  const body = JSON.parse(text)
  return body && typeof body === 'object' && 'appKey' in body && 'data' in body ? body.data : body
}

/** An answer of the open API: the data without an envelope, and an HTTP status for errors. */
export const plain = (c: Call, data: unknown, status: ContentfulStatusCode = 200) =>
  c.json(data as any, status)
