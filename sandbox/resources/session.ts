import { accounts } from '../accounts.ts'
import { caller, fail, ok, type Resource, readBody } from '../http.ts'
import type { World } from '../world.ts'

/** Which user gets the pushes of which phone, by the phone's registration id. */
export const pushBindings = (world: World) => world.slice('pushBindings', () => new Map<string, string>())

/** Session refresh, the sign of life that the app sends at its start, and the phone's pushes. */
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
    pushBindings(world()).set(registerId, uid)
    return ok(c)
  })

  app.post('/aep/app/jpush_binding/del', async (c) => {
    const { uid } = caller(c, world())
    const { registerId } = await readBody(c)
    const bindings = pushBindings(world())
    if (bindings.get(registerId) === uid) bindings.delete(registerId)
    return ok(c)
  })
}
