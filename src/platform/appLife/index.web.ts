import { BLUE, say } from '../browser/otherAppPage'
import { closeSettingsPage, openSettingsPage } from '../browser/systemSettings'
import { sendText } from '../browser/textPage'
import type { AppLife, AppLifeState } from './types'

const OPENED_PROTOCOLS = new Set(['http:', 'https:', 'mailto:', 'tel:', 'sms:', 'blob:'])

/** Links into app stores. */
const SHOP = /^(https:\/\/play\.google\.com\/|market:|itms-apps:)/

const stateListeners = new Set<(state: AppLifeState) => void>()
const linkListeners = new Set<(link: string) => void>()
/** Number of the simulated phone's own pages that cover the app. */
let covers = 0
let hasLeft = false

const state = (): AppLifeState =>
  covers > 0 || hasLeft || document.visibilityState === 'hidden' ? 'background' : 'active'

let reported = state()
function reportChange() {
  if (reported === state()) return
  reported = state()
  for (const listener of [...stateListeners]) listener(reported)
}

/** Shows a page of the simulated phone. The app counts as in the background until `page` resolves. */
export async function inBackground<T>(page: () => Promise<T>) {
  covers += 1
  reportChange()
  const answer = await page()
  covers -= 1
  reportChange()
  return answer
}

const setLeft = (left: boolean) => {
  hasLeft = left
  reportChange()
}

document.addEventListener('visibilitychange', reportChange)
window.addEventListener('pagehide', () => setLeft(true))
window.addEventListener('pageshow', () => setLeft(false))

/** The simulated phone's home button: the key "Home" outside text fields, or "#home" in the address. */
async function goHome() {
  const { openHomeScreen } = await import('../browser/homeScreen')
  if (closeSettingsPage() || !covers) await inBackground(openHomeScreen)
}

window.addEventListener('keydown', ({ key, target }) => {
  const isTyping = target instanceof Element && target.matches('input, textarea, [contenteditable]')
  if (key === 'Home' && !isTyping) void goHome()
})
window.addEventListener('hashchange', () => {
  if (location.hash !== '#home') return
  history.replaceState(history.state, '', location.pathname + location.search)
  void goHome()
})

/** Reads a link to this app from "#link=" in the address, and removes it there, so that it isn't followed again. */
function takeLink() {
  const link = new URLSearchParams(location.hash.slice(1)).get('link')
  if (link) history.replaceState(history.state, '', location.pathname + location.search)
  return link
}

const first = takeLink()
window.addEventListener('hashchange', () => {
  const link = takeLink()
  if (link) for (const listener of [...linkListeners]) listener(link)
})

/** localStorage key by which another company's page, opened by the app in a new tab, sends a link to this app. */
const LINK = 'phone.link'
window.addEventListener('storage', ({ key, newValue }) => {
  if (key !== LINK || !newValue) return
  localStorage.removeItem(LINK)
  for (const listener of [...linkListeners]) listener(newValue)
})

export const appLife: AppLife = {
  state,
  onStateChange(listener) {
    stateListeners.add(listener)
    return () => void stateListeners.delete(listener)
  },
  initialLink: async () => first,
  onLink(listener) {
    linkListeners.add(listener)
    return () => void linkListeners.delete(listener)
  },
  async openLink(link) {
    if (SHOP.test(link)) {
      const shop = (await import('../browser/appStores')).shopOf(link)
      if (shop) void inBackground(shop)
      return Boolean(shop)
    }
    // Links with other protocols are refused: they could run scripts.
    if (!URL.canParse(link) || !OPENED_PROTOCOLS.has(new URL(link).protocol)) return false
    const { protocol, searchParams } = new URL(link)
    if (protocol === 'sms:') {
      void sendText('sms', say('短信', 'Messages'), BLUE, searchParams.get('body') ?? '')
      return true
    }
    window.open(link, '_blank', 'noopener,noreferrer')
    return true
  },
  openSettings: () => inBackground(openSettingsPage),
  exit() {
    window.close()
    // Browsers only close pages that a script has opened: any other is replaced by an empty one.
    location.replace('about:blank')
    return true
  },
}
