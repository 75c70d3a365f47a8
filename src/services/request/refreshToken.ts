import { globals } from '@/config/globals'
import { getAppIDInfo } from '@/config/templateAccess'
import { debugLog } from '../debugLog'
import { ports } from '../ports'
import { SecureStore } from '../secureStore'
import { envelope, identityHeaders } from './envelope'
import { fetchJson } from './fetchJson'

const PATH = 'app/user/refresh_token'

interface Renewal {
  /** The token that the requests which wait for this renewal hold. */
  token: string
  done: Promise<void>
}

let running: Renewal | undefined

/** Until then, in seconds, a token is young enough: its requests needn't wait for what is kept of the session. */
const young = { token: '', until: 0 }
const now = () => Math.floor(Date.now() / 1000)

/**
 * Renews the session token once more than half of its life has passed; requests at the same time share one renewal.
 * Resolves with the session's token as it is then.
 */
export async function refreshWhenDue(base: string, token: string): Promise<string> {
  if (young.token === token && now() <= young.until) return token
  const renewal = running?.token === token ? running : begin(base, token)
  await renewal.done
  return renewal.token
}

function begin(base: string, token: string) {
  const renewal: Renewal = { token, done: Promise.resolve() }
  running = renewal
  renewal.done = renew(base, renewal)
    .catch(() => {})
    .finally(() => {
      if (running === renewal) running = undefined
    })
  return renewal
}

async function renew(base: string, renewal: Renewal) {
  const { token } = renewal
  // A session that has ended, or is only being set up, is not renewed.
  const isCurrent = () => ports.isLoggedIn() && globals.token === token
  if (!isCurrent()) return
  const [refreshToken, created, expired] = await Promise.all(
    ['refreshToken', 'createdAt', 'expiredAt'].map((key) => SecureStore.getItem(key)),
  )
  const createdAt = Number.parseInt(created ?? '', 10)
  const expiredAt = Number.parseInt(expired ?? '', 10)
  const until = createdAt + (expiredAt - createdAt) / 2
  if (!refreshToken || !isCurrent()) return
  if (!(until < now())) {
    Object.assign(young, { token, until })
    return
  }

  debugLog.log(`aep request ${base}${PATH}`)
  const answer = await fetchJson(base + PATH, {
    method: 'POST',
    headers: { ...identityHeaders(), Authorization: token },
    body: envelope({ clientId: getAppIDInfo().appId, refresh: true, refresh_token: refreshToken }),
  })
  const ok = answer.success && Number.parseInt(answer.data?.code, 10) === 200
  if (ok) debugLog.success(`aep result success ${PATH}`)
  else debugLog.log(`aep result error ${PATH}`)
  const next = (ok && answer.data.data) || {}
  if (!next.token || !next.refresh_token || !isCurrent()) return
  // Requests that take the new token while it is being stored wait as well.
  renewal.token = next.token
  await ports.setTokenInfo({
    token: next.token,
    refreshToken: next.refresh_token,
    createdAt: next.created_at,
    expiredAt: next.expired_at,
    uid: next.uid,
  })
}
