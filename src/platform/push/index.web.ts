/*
 * Simulates the push service in a browser. `setAuth` has to come before `start`, which takes over
 * the permission of that moment: allowing it afterwards starts nothing. The registration id and
 * the stop mark outlive a reload, while both booleans begin anew.
 */
import type { Push, TagAliasResult } from './types'

/** localStorage key of the registration id: a browser profile counts as one phone. */
const KEY = 'phone.pushRegistration'
const STOPPED = 'phone.pushStopped'

const listeners = new Set<(result: TagAliasResult) => void>()
let allowed = true
let started = false

export const push: Push = {
  setAuth(on) {
    allowed = on
  },
  start() {
    started = allowed
  },
  setBadge() {},
  receive(on) {
    if (on) localStorage.removeItem(STOPPED)
    else localStorage.setItem(STOPPED, 'true')
  },
  onTagAlias(listener) {
    listeners.add(listener)
    return () => void listeners.delete(listener)
  },
  deleteTags(sequence) {
    if (!started) return
    // Answers in a later task, so that `deleteTags` has returned before a listener hears of it.
    setTimeout(() => {
      for (const listener of [...listeners]) listener({ code: 0, sequence, tags: [] })
    })
  },
  async getRegistrationID() {
    if (!started || !allowed) return ''
    const known = localStorage.getItem(KEY)
    if (known) return known
    const bytes = crypto.getRandomValues(new Uint8Array(9))
    // Nine bytes give 18 hex digits. The padding keeps the length fixed: 10 becomes '0a' instead
    // of 'a'.
    const fresh = Array.from(bytes, (byte) => byte.toString(16).padStart(2, '0')).join('')
    localStorage.setItem(KEY, fresh)
    return fresh
  },
}
