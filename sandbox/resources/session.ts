/*
 * Renews the tokens of a session and keeps track of which user each phone's push notices are for.
 * The bindings live in the world's 'pushBindings' slice, so code elsewhere can look up a user by
 * registration id.
 */
import { accounts } from '../accounts.ts'
import { caller, fail, ok, type Resource, readBody } from '../http.ts'
import type { World } from '../world.ts'

/** The user who gets a phone's push notices, by the phone's registration id. */
export const pushBindings = (world: World) => world.slice('pushBindings', () => new Map<string, string>())

/** Refreshing a session, the call that the app makes at its start, and push notices. */
export const session: Resource = (app, world) => {
  app.get('/aep/app/user/active', (c) => {
    caller(c, world())
    return ok(c)
  })

  app.post('/aep/app/user/refresh_token', async (c) => {
    const { refresh_token } = await readBody(c)
    const next = accounts(world()).refresh(c.req.header('authorization') ?? '', refresh_token)
    if (!next) return fail(c, 505, 'The session has ended')
    return ok(c, {
      token: next.token,
      refresh_token: next.refreshToken,
      created_at: next.createdAt,
      expired_at: next.expiredAt,
      uid: next.uid,
    })
  })

  app.post('/aep/app/jpush_binding/add', async (c) => {
    const { uid } = caller(c, world())
    const { registerId } = await readBody(c)
    if (!registerId) return fail(c, 400, 'No registration id')
    // A phone has one user at a time: a new binding replaces the former user's. One user may have
    // several phones.
    pushBindings(world()).set(registerId, uid)
    return ok(c)
  })

  app.post('/aep/app/jpush_binding/del', async (c) => {
    const { uid } = caller(c, world())
    const { registerId } = await readBody(c)
    const bindings = pushBindings(world())
    // If another user has bound the phone in the meantime, that binding stays, and the call still
    // succeeds.
    if (bindings.get(registerId) === uid) bindings.delete(registerId)
    return ok(c)
  })
}
