import { type Account, accounts } from './accounts.ts'
import type { Appliance } from './appliances/appliance.ts'
import { appliances } from './appliances/appliances.ts'
import { type Call, plain } from './http.ts'
import type { World } from './world.ts'

export const notFound = (c: Call) =>
  plain(c, { error_code: 9014, error_message: 'device not exist or not bound' }, 404)

/** A call of the platform's open API: a header of its own names the user, and errors are HTTP statuses. */
export const withUser =
  (world: () => World, answer: (c: Call, user: Account) => Response | Promise<Response>) => (c: Call) => {
    const user = accounts(world()).bySession(c.req.header('x-quenmar-user-token') ?? '')
    return user ? answer(c, user) : plain(c, { error_code: 9004, error_message: 'token invalid!' }, 401)
  }

/** Like `withUser`, for calls about an appliance that the user has a right to. */
export const withDevice = (
  world: () => World,
  answer: (c: Call, appliance: Appliance, canWrite: boolean) => Response | Promise<Response>,
) =>
  withUser(world, (c, { uid }) => {
    const appliance = appliances(world()).byDid(c.req.param('did') ?? '')
    const right = appliance?.users.get(uid)
    return appliance && right ? answer(c, appliance, right !== 'view') : notFound(c)
  })
