import { AppState, BackHandler, Linking, Platform } from 'react-native'
import { nativeFacts } from '../../../modules/phone-facts'
import { digests } from '../digest'
import { keyValue } from '../keyValue'
import type { AppLife, AppLifeState } from './types'

const named = (state: string | null | undefined): AppLifeState =>
  state === 'background' || state === 'inactive' ? state : 'active'

const isIPhone = Platform.OS === 'ios'
/** A digest: a link may let somebody into a home. */
const KEPT = 'firstLink'

/**
 * Android gives the app the link that opened it once more whenever somebody returns from the recent apps and it has to
 * start anew. Whoever opens the same link again gets another entry there.
 */
async function firstLink() {
  const link = await Linking.getInitialURL()
  if (!link || isIPhone) return link ?? null
  const opening = digests.md5(`${await nativeFacts?.task()} ${link}`)
  if ((await keyValue.getItem(KEPT)) === opening) return null
  // A full phone keeps nothing, and the link still counts.
  await keyValue.setItem(KEPT, opening).catch(console.warn)
  return link
}

/** Several ask for it. */
let first: Promise<string | null> | undefined

export const appLife: AppLife = {
  state: () => named(AppState.currentState),
  onStateChange(listener) {
    const subscription = AppState.addEventListener('change', (state) => listener(named(state)))
    return () => subscription.remove()
  },
  initialLink: () => {
    first ??= firstLink()
    return first
  },
  onLink(listener) {
    const subscription = Linking.addEventListener('url', ({ url }) => listener(url))
    return () => subscription.remove()
  },
  // The phone refuses a link when no app is there for it.
  openLink: (link) =>
    Linking.openURL(link).then(
      () => true,
      () => false,
    ),
  openSettings: () => Linking.openSettings(),
  exit() {
    BackHandler.exitApp()
    return Platform.OS === 'android'
  },
}
