/*
 * Picks the entry for the simulated system and, if the app counts as installed, shows a page in
 * its place with a button that leads back.
 */
import { inBackground } from '../appLife/index.web'
import { hasApp } from '../browser/installedApps'
import { element, pageButton, say, visit } from '../browser/otherAppPage'
import { isIPhone } from '../phoneSystem/index.web'
import type { OtherApp } from './types'

const linkOf = ({ iOS, android }: OtherApp) => (isIPhone() ? iOS : android)

export const canBeOpened = (app: OtherApp) => !!linkOf(app)

/** Simulates the other app by a page with its name; false if it isn't installed. */
export async function openApp(app: OtherApp) {
  const name = linkOf(app)
  // Installed apps are looked up by their Android name even when an iPhone is simulated.
  if (!name || !hasApp(app.android)) return false
  // Not awaited: the caller learns that the app was opened without waiting for the user's return.
  void inBackground(() =>
    visit(name, { background: '#fff', padding: '48px 28px 28px' }, (close) => [
      element('h1', { fontSize: '20px', margin: '0' }, say('另一个应用', 'Another app')),
      element('p', { flex: '1' }, name),
      pageButton(say('返回应用', 'Back to the app'), { background: '#f2f2f2', color: '#333' }, close),
    ]),
  )
  return true
}
