import { globals } from '@/config/globals'
import { debugLog } from '../debugLog'
import { ServiceManager } from '../serviceManager'
import { envelope, identityHeaders } from './envelope'
import { curlLine, fetchJson } from './fetchJson'
import { inSession } from './inSession'
import { leavesItsPath } from './path'
import { usableToken } from './refreshToken'
import { SESSION_ENDED, toResult } from './result'
import { endSession } from './tokenInvalid'
import type { RequestOptions, RequestResult } from './types'

/** Parts of paths that are requested so often that they would drown the debug log. */
const UNLOGGED_PATHS = [
  'app/smartHome/homes/deviceListSingle',
  'app/smartHome/homes/shareDeviceListV2',
  'tavemi/app/device/status',
  'app/user/notices',
]

/**
 * A call to the brand's backend; `path` is relative to its base address. Never throws: test `success`.
 * With `auth` false the session token stays out, and the caller may give an "Authorization" header of its own.
 */
export async function aepRequest(
  path: string,
  options: RequestOptions = {},
  auth = true,
): Promise<RequestResult<unknown>> {
  const headers = { ...identityHeaders(), ...options.headers }
  const { session } = globals
  const request = ask(path, { ...options, headers }, auth)
  const result = await inSession(request.catch((err) => toResult({ success: false, err })))
  if (!SESSION_ENDED.includes(result.code ?? 0)) return result
  const token = headers.Authorization
  await endSession(token)
  // The token was renewed while the request was on its way: the server has refused it unread, so it can be sent again.
  const isRenewed = auth && session === globals.session && token !== globals.token
  return isRenewed ? aepRequest(path, options, auth) : result
}

async function ask(
  path: string,
  { method, body, headers, disabledWapper }: RequestOptions & { headers: Record<string, string> },
  auth: boolean,
): Promise<RequestResult<unknown>> {
  if (leavesItsPath(path)) return toResult({ success: false, err: undefined })
  const { session } = globals
  const base = await ServiceManager.getAepApiUrl()
  const url = base + path
  if (auth) {
    if (!globals.token) return { success: false }
    const token = await usableToken(globals.token)
    // Another account has logged in meanwhile: the request must not go out with its token.
    if (session !== globals.session) return { success: false }
    if (!token) return toResult({ success: false, err: undefined })
    headers.Authorization = token
  }
  const isUnlogged = UNLOGGED_PATHS.some((part) => path.includes(part))
  if (!isUnlogged) {
    debugLog.log(`aep request ${url}`, { method })
    debugLog.log(curlLine(url, method, headers, Object.keys(identityHeaders())))
  }

  const answer = await fetchJson(url, {
    method,
    headers,
    body: body === undefined || disabledWapper ? body : envelope(body),
  })
  const result = toResult(answer)
  if (!isUnlogged) {
    if (result.success) debugLog.success(`aep result success ${path}`)
    else debugLog.log(`aep result error ${path}`, { code: result.code, message: result.message })
  }
  return result
}
