import { accounts } from '../accounts.ts'
import { caller, fail, ok, type Resource, readBody } from '../http.ts'

/** Session refresh and the sign of life that the app sends at its start. */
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
}
