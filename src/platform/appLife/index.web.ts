import { say } from '../browser/otherAppPage'
import { openSettingsPage } from '../browser/systemSettings'
import { sendText } from '../browser/textPage'
import type { AppLife, AppLifeState } from './types'

const OPENED = new Set(['http:', 'https:', 'mailto:', 'tel:', 'sms:', 'blob:'])

/** Pages of the phone's shops for apps. */
const SHOP = /^(https:\/\/play\.google\.com\/|market:|itms-apps:)/

const stateListeners = new Set<(state: AppLifeState) => void>()
const linkListeners = new Set<(link: string) => void>()
/** How many of the phone's own pages stand in front of the app. */
let covers = 0
let hasLeft = false

const state = (): AppLifeState =>
  covers > 0 || hasLeft || document.visibilityState === 'hidden' ? 'background' : 'active'

let told = state()
function tell() {
  if (told === state()) return
  told = state()
  for (const listener of [...stateListeners]) listener(told)
}

/** The app is in the background for as long as the page stands. */
export async function behind<T>(page: () => Promise<T>) {
  covers += 1
  tell()
  const answer = await page()
  covers -= 1
  tell()
  return answer
}

const leave = (left: boolean) => {
  hasLeft = left
  tell()
}

document.addEventListener('visibilitychange', tell)
window.addEventListener('pagehide', () => leave(true))
window.addEventListener('pageshow', () => leave(false))

/** The phone's home button: the key "Home", where it doesn't belong to a text, or "#home" in the address. */
async function goHome() {
  const { openHomeScreen } = await import('../browser/homeScreen')
  if (!covers) await behind(openHomeScreen)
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

/** Another app's link to this one. It leaves the address, so that it doesn't arrive again. */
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

/** The page of another party that the app has opened in a tab of its own leaves its link here. */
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
      if (shop) void behind(shop)
      return Boolean(shop)
    }
    // Whatever else a link may start, scripts among it, is no page.
    if (!URL.canParse(link) || !OPENED.has(new URL(link).protocol)) return false
    const { protocol, searchParams } = new URL(link)
    if (protocol === 'sms:') {
      void sendText('sms', say('短信', 'Messages'), '#1b4fa8', searchParams.get('body') ?? '')
      return true
    }
    window.open(link, '_blank', 'noopener,noreferrer')
    return true
  },
  openSettings: () => behind(openSettingsPage),
  exit() {
    window.close()
    // A browser closes only pages that a script has opened; any other is left empty.
    location.replace('about:blank')
    return true
  },
}
