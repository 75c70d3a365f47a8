import { AppState, BackHandler, Linking, Platform } from 'react-native'
import { nativeFacts } from '../../../modules/phone-facts'
import { digests } from '../digest'
import { keyValue } from '../keyValue'
import type { AppLife, AppLifeState } from './types'

const stateOf = (state: string | null | undefined): AppLifeState =>
  state === 'background' || state === 'inactive' ? state : 'active'

const isIPhone = Platform.OS === 'ios'
/** Key of the last link that opened the app. Only its digest is stored: a link may be an invitation into a home. */
const LAST_LINK = 'firstLink'

/**
 * The link that opened the app. Android delivers it again whenever somebody returns from the recent apps and the app
 * has to start anew: such a repetition is left out. A link that is really opened again starts another Android task.
 */
async function firstLink() {
  const link = await Linking.getInitialURL()
  if (!link || isIPhone) return link ?? null
  const opening = digests.md5(`${await nativeFacts?.task()} ${link}`)
  if ((await keyValue.getItem(LAST_LINK)) === opening) return null
  // This fails when the phone's storage is full; the link is followed all the same.
  await keyValue.setItem(LAST_LINK, opening).catch(console.warn)
  return link
}

/** Shared by all callers: called a second time, `firstLink` would take the link for a repetition. */
let first: Promise<string | null> | undefined

export const appLife: AppLife = {
  state: () => stateOf(AppState.currentState),
  onStateChange(listener) {
    const subscription = AppState.addEventListener('change', (state) => listener(stateOf(state)))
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
  // `openURL` rejects when no app can open the link.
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
