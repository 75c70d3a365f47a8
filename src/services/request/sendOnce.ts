import { globals } from '@/config/globals'
import { navigation } from '../navigation'
import { inTurn } from './inSession'
import { SESSION_ENDED } from './result'
import type { Answer, IfLost, Look, RequestOptions } from './types'

/** A change that the server may have made although its answer got lost. The next try first finds out whether it has. */
interface OpenChange {
  session: number
  address: string
  body: string
  /** Key of the page that sent it. */
  page?: string
  /**
   * Finds out whether the change was made: returns its answer if so, undefined if not, and a lost answer if the server
   * can't be reached.
   */
  settle: () => Promise<Answer | undefined>
  remove?: Look['remove']
}
let openChanges: OpenChange[] = []

/**
 * Milliseconds after which nothing is sent again: a request times out after 10 seconds, and after such a wait the user
 * is told of the failure first.
 */
const RESEND_PERIOD = 9_500

const DEFAULT_IF_LOST = { GET: 'fail', PUT: 'again', DELETE: 'remove', POST: 'fail' } as const

const LOST: Answer = { success: false, code: 0, message: '', data: {} }

const isLost = ({ success, isStale, code, status = 0 }: Answer) =>
  !success && !isStale && (code === 0 || status >= 500)

/** Refusals that don't tell whether the change was made: no code, an error in the server, an ended session. */
const AMBIGUOUS_CODES = [1, 500, ...SESSION_ENDED]

/** Whether the refusal of a second try says that the first one was carried out. */
const meansDone = ({ success, code = 0, status }: Answer, ifLost: IfLost) =>
  !success &&
  (ifLost === 'remove'
    ? status === 404 || (code > 0 && !AMBIGUOUS_CODES.includes(code))
    : [ifLost].flat().includes(code))

/**
 * Key of the page that sends the request. An appliance's panel has none, since what it adds never replaces what it has
 * added before.
 */
function pageKey() {
  const page = navigation.routes().at(-1)
  return page?.name.endsWith('TemplateScreen') ? undefined : page?.key
}

/** Sends a request so that its change is made only once, and tells whether it was made even if an answer gets lost. */
export function sendOnce<A extends Answer>(
  path: string,
  { method = 'GET', body, ifLost = DEFAULT_IF_LOST[method] }: RequestOptions,
  request: () => Promise<A>,
): Promise<A> {
  if (ifLost === 'fail') return request()
  const { session } = globals
  // Another account may have logged in meanwhile: nothing goes out with its token.
  const send = async () => (session === globals.session ? request() : ({ ...LOST, isStale: true } as A))
  const end = Date.now() + RESEND_PERIOD
  const isTimeLeft = () => Date.now() < end
  if (ifLost !== 'again') {
    return sendAndSettle({ address: `${method} ${path}`, body, ifLost }, send, isTimeLeft) as Promise<A>
  }
  const attempt = async () => (isTimeLeft() ? send() : (LOST as A))
  // An older change that is sent again must not take the place of a newer one.
  return inTurn(path.split('?')[0], async () => {
    const answer = await attempt()
    return isLost(answer) ? attempt() : answer
  })
}

/** For changes that mustn't simply be sent again: if it stays unclear whether one was made, the next try finds out. */
async function sendAndSettle(
  { address, body, ifLost }: { address: string; body: unknown; ifLost: IfLost },
  send: () => Promise<Answer>,
  isTimeLeft: () => boolean,
): Promise<Answer> {
  const look = typeof ifLost === 'object' && 'look' in ifLost ? ifLost : undefined
  const page = pageKey()
  const current = { session: globals.session, address, page, body: JSON.stringify(body) ?? '' }
  const close = (one: OpenChange) => {
    openChanges = openChanges.filter((other) => other !== one)
  }

  const former = openChanges.find(
    (one) =>
      one.session === current.session &&
      one.address === address &&
      (one.body === current.body || (one.remove && page && one.page === page)),
  )
  if (former) {
    const answer = await former.settle()
    if (answer && isLost(answer)) return answer
    const isCorrected = former.body !== current.body
    const removed = answer && isCorrected && (await former.remove?.(answer.data))
    if (removed && !removed.success) return removed
    close(former)
    if (answer && !isCorrected) return answer
  }

  const before = look?.hasTwins ? await look.look() : undefined
  if (before && !before.success) return isLost(before) ? LOST : send()
  const answer = await send()
  if (!isLost(answer)) return answer

  async function sendAgain() {
    const second = await send()
    return meansDone(second, ifLost) ? { success: true, code: 200, message: '', data: {} } : second
  }
  async function lookFor({ look, find }: Look) {
    const seen = await look()
    // If the server refuses this request, the change counts as not made, so that it can be tried again.
    if (!seen.success) return isLost(seen) ? LOST : undefined
    const known = new Set(before?.data.map((one: unknown) => JSON.stringify(one)))
    const isNew = (one: unknown) => !known.has(JSON.stringify(one))
    const found = find(before ? seen.data.filter(isNew) : seen.data)
    return found ? { success: true, code: 200, message: '', data: found } : undefined
  }
  const change = { ...current, remove: look?.remove, settle: look ? () => lookFor(look) : sendAgain }
  openChanges.push(change)
  const settled = isTimeLeft() ? await change.settle() : undefined
  if (!settled || isLost(settled)) return answer
  close(change)
  return settled
}
