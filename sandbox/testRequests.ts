import { accounts } from './accounts.ts'
import type { Sandbox } from './server.ts'

/**
 * Returns a function for tests that calls the brand's servers as the account `uid`; all its paths begin with `base`.
 */
export const requestsBelow =
  (sandbox: Sandbox, base = '') =>
  async (uid: string, method: string, path: string, data?: unknown) => {
    const headers = { authorization: accounts(sandbox.world).open(uid, 1e9).token }
    const body = data === undefined ? undefined : JSON.stringify({ appKey: 'app', version: '1.0', data })
    const answer = await fetch(`${sandbox.address}/aep/${base}${path}`, { method, body, headers })
    return (await answer.json()) as { code: number; data: any }
  }
