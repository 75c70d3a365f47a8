/*
 * Checks which addresses count as the folder's own files and which may be opened at all. Each row
 * ends with the expected answers of isWithin and mayOpen, in this order.
 */
import { isWithin, mayOpen } from './address'

const FOLDER = 'file:///var/mobile/Documents/Templates/a/panel'

test.each([
  ['a page of the folder', `${FOLDER}/index.html#times`, true, true],
  ['the same, as the phone resolves it', `file:///private${FOLDER.slice(7)}/pages/b.html`, true, true],
  ['a folder whose name begins alike', `${FOLDER}-new/index.html`, false, false],
  [
    'another file of the app',
    'file:///var/mobile/Documents/RCTAsyncLocalStorage/manifest.json',
    false,
    false,
  ],
  ['a site', `https://example.com/${FOLDER}/index.html`, false, true],
  ['another app', 'tavemi://pump-island/power', false, false],
])('%s', (_case, address, isOwn, opens) => {
  expect([isWithin(FOLDER, address), mayOpen(FOLDER, address)]).toEqual([isOwn, opens])
})
