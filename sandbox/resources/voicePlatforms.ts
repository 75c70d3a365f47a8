/*
 * Lists, issues and removes the codes that link a user's account to voice assistants. They sit in
 * a map for each user, by the number in `type`, so a user has at most one code for each assistant.
 */
import { randomInt } from 'node:crypto'
import { caller, fail, ok, type Resource, readBody } from '../http.ts'
import type { World } from '../world.ts'

const NOT_LINKED = 1000071

/** Codes with which voice assistants reach an account's appliances, by the number of the assistant's company. */
const links = (world: World, uid: string) => {
  const all = world.slice('voiceLinks', () => new Map<string, Map<number, string>>())
  // A new map is stored even on a mere read, so what the routes then change in it is kept.
  const own = all.get(uid) ?? new Map<number, string>()
  all.set(uid, own)
  return own
}

export const voicePlatforms: Resource = (app, world) => {
  app.post('/aep/app/smartHome/auths', (c) => {
    const own = links(world(), caller(c, world()).uid)
    return ok(
      c,
      [...own].map(([type, authCode]) => ({ type, authCode })),
    )
  })
  app.post('/aep/app/smartHome/authCode', async (c) => {
    const own = links(world(), caller(c, world()).uid)
    const { area, type } = await readBody(c)
    if (!['C', 'U', 'E'].includes(area) || !type) return fail(c, 400, '请求格式不正确')
    // Asking again returns the existing code. The upper bound is exclusive, so new codes run from
    // 100000 to 999999 and have six digits.
    const authCode = own.get(Number(type)) ?? String(randomInt(100_000, 1_000_000))
    own.set(Number(type), authCode)
    return ok(c, { authCode })
  })
  app.delete('/aep/app/smartHome/unbind/auth', async (c) => {
    const own = links(world(), caller(c, world()).uid)
    const { type } = await readBody(c)
    return own.delete(Number(type)) ? ok(c) : fail(c, NOT_LINKED, 'Not linked')
  })
}
