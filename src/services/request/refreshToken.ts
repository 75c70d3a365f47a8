import { globals } from '@/config/globals'
import { getAppIDInfo } from '@/config/templateAccess'
import { debugLog } from '../debugLog'
import { ports } from '../ports'
import { SecureStore } from '../secureStore'
import { ServiceManager } from '../serviceManager'
import { envelope, identityHeaders } from './envelope'
import { fetchJson } from './fetchJson'

const PATH = 'app/user/refresh_token'
/** Seconds after a failed renewal until the next try, while the token can still be used. */
const RETRY_AFTER = 60

/** The life of a token in seconds: since when the phone has it, by the phone's own clock, and how long it lasts. */
interface Life {
  token: string
  refreshToken: string
  since: number
  length: number
}

interface Renewal {
  token: string
  /** The token to go on with: the new one, or the old one if the server refuses; undefined if no answer came. */
  next: Promise<string | undefined>
}

/** The life of the latest token, read only once, since every request needs it. */
let latest: { token: string; life: Promise<Life | undefined> } | undefined
let running: Renewal | undefined
let failure = { token: '', at: 0 }

const now = () => Math.floor(Date.now() / 1000)

/**
 * The token for a request. In the second half of its life it is renewed in the background. Once it has expired,
 * requests wait for the new one, and get undefined if the server doesn't answer.
 */
export async function usableToken(token: string): Promise<string | undefined> {
  const life = await lifeOf(token)
  if (!life) return token
  const age = now() - life.since
  if (age >= life.length) return renewOnce(life)
  // A negative age means that the phone's clock was put back, and the real age is unknown.
  const isDue = age < 0 || age > life.length / 2
  if (isDue && (failure.token !== token || now() - failure.at >= RETRY_AFTER)) void renewOnce(life)
  return token
}

/**
 * Whether the session is over, now that a server has refused its token: not if the token has just been renewed, or can
 * be.
 */
export async function isSessionOver(token: string) {
  if (running?.token === token) await running.next
  return globals.token === token && (await usableToken(token)) === token
}

function lifeOf(token: string) {
  if (latest?.token !== token) {
    const life = readLife(token).catch(() => {
      // The secure store can't be read while the phone is locked: the next request tries again.
      latest = undefined
      return undefined
    })
    latest = { token, life }
  }
  return latest.life
}

async function readLife(token: string): Promise<Life | undefined> {
  const stored = await Promise.all(
    ['refreshToken', 'createdAt', 'expiredAt', 'receivedAt'].map((key) => SecureStore.getItem(key)),
  )
  const [createdAt, expiredAt, receivedAt] = stored.slice(1).map((time) => Number.parseInt(time ?? '', 10))
  const [refreshToken] = stored
  const length = expiredAt - createdAt
  // Sessions stored by older versions of the app have no `receivedAt`.
  const since = receivedAt || createdAt
  return refreshToken && length ? { token, refreshToken, since, length } : undefined
}

/** Requests at the same time share one renewal. */
function renewOnce(life: Life) {
  if (running?.token !== life.token) {
    const renewal = { token: life.token, next: renew(life).catch(() => undefined) }
    running = renewal
    void renewal.next.then((next) => {
      if (next === undefined || next === life.token) failure = { token: life.token, at: now() }
      if (running === renewal) running = undefined
    })
  }
  return running!.next
}

async function renew({ token, refreshToken }: Life): Promise<string | undefined> {
  const isCurrent = () => globals.token === token
  if (!isCurrent()) return token
  const base = await ServiceManager.getAepApiUrl()
  debugLog.log(`aep request ${base}${PATH}`)
  const answer = await fetchJson(base + PATH, {
    method: 'POST',
    headers: { ...identityHeaders(), Authorization: token },
    body: envelope({ clientId: getAppIDInfo().appId, refresh: true, refresh_token: refreshToken }),
  })
  const ok = answer.success && Number.parseInt(answer.data?.code, 10) === 200
  if (ok) debugLog.success(`aep result success ${PATH}`)
  else debugLog.log(`aep result error ${PATH}`)
  if (!answer.success) return undefined
  const next = (ok && answer.data.data) || {}
  if (!next.token || !next.refresh_token || !isCurrent()) return token
  await ports.setTokenInfo({
    token: next.token,
    refreshToken: next.refresh_token,
    createdAt: next.created_at,
    expiredAt: next.expired_at,
    uid: next.uid,
  })
  return next.token
}
