import { accounts } from './accounts.ts'
import type { Sandbox } from './server.ts'

/** Calls to the brand's servers that begin with `base`, by whom a test names. */
export const askingBelow =
  (sandbox: Sandbox, base = '') =>
  async (uid: string, method: string, path: string, data?: unknown) => {
    const headers = { authorization: accounts(sandbox.world).open(uid, 1e9).token }
    const body = data === undefined ? undefined : JSON.stringify({ appKey: 'app', version: '1.0', data })
    const answer = await fetch(`${sandbox.address}/aep/${base}${path}`, { method, body, headers })
    return (await answer.json()) as { code: number; data: any }
  }
