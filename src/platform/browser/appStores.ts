/*
 * Simulates the app stores that a link can lead to. `shopOf` picks the store by the beginning of
 * the link and returns a function that opens its page, so the caller knows whether there is a
 * store before anything is shown. The page asks the sandbox for a release and offers an update if
 * there is one.
 */
import Constants from 'expo-constants'
import { becomeVersion } from '../packageInfo/index.web'
import { hasApp } from './installedApps'
import { askParty, element, pageButton, say, visit } from './otherAppPage'

interface Shop {
  /**
   * The beginning of the links that belong to this store.
   */
  links: string
  /**
   * The id by which `hasApp` knows whether the store is installed.
   */
  app: string
  name: [string, string]
  /** The servers' name for this store. */
  channel: string
}

const SHOPS: Shop[] = [
  { links: 'https://play.', app: 'play', name: ['Google Play', 'Google Play'], channel: 'google' },
  { links: 'market:', app: 'market', name: ['应用市场', 'App market'], channel: 'android' },
  { links: 'itms-apps:', app: 'appStore', name: ['App Store', 'App Store'], channel: 'ios' },
]

/** A function that opens the app's page in the store of a link; undefined if the simulated phone lacks that store. */
export function shopOf(link: string) {
  // A link that begins with "market:" finds the second entry, whose page then asks for
  // "stores/android".
  const shop = SHOPS.find(({ links }) => link.startsWith(links))
  return shop && hasApp(shop.app) ? () => openShop(shop) : undefined
}

async function openShop({ name, channel }: Shop) {
  // An empty answer means that there is nothing newer: the page then says so and has no update
  // button.
  const release = await askParty<{ version: string }>(`stores/${channel}`)
  const update = (version: string) =>
    pageButton(say('更新', 'Update'), { background: '#1b7f4b', color: '#fff' }, () => becomeVersion(version))
  const news = release
    ? say(`有新版本 ${release.version}`, `Version ${release.version} is available`)
    : say('已是最新版本', 'This is the newest version')
  // Resolves when the page is closed, and until then the caller can treat the app as covered.
  await visit(say(...name), { background: '#fff', padding: '48px 28px 28px' }, (close) => [
    element('strong', { fontSize: '22px', color: '#1b7f4b' }, say(...name)),
    element('h1', { fontSize: '20px', margin: '32px 0 4px' }, Constants.expoConfig?.name ?? ''),
    element('p', { flex: '1', margin: '0' }, news),
    ...(release ? [update(release.version)] : []),
    pageButton(
      say('返回应用', 'Back to the app'),
      { background: '#f2f2f2', color: '#333', marginTop: '12px' },
      close,
    ),
  ])
}
