/*
 * Tests the panels' key-value store against the real registry of panels and `localStorage`: first
 * the order of calls and callbacks, then which entries a panel owns. Each test starts with empty
 * storage and `pump` as the current panel.
 */
import { clearPanelStorage, panelStorage } from '@/services/panels/panelStorage'
import { stores } from '@/stores/registry'
import { storage } from './storage'

const open = (panel: string) => {
  stores.templates.register(panel, () => null)
  stores.templates.setCurrent(panel)
}

beforeEach(() => {
  localStorage.clear()
  open('pump')
})

// Most calls aren't awaited, so the results only fit if the tasks run one after another.
test('the store has the methods of AsyncStorage; results come in order, also to callbacks', async () => {
  const said: unknown[] = []
  const tell = (error: Error | null, result?: unknown) => said.push(error ?? result)
  void storage.setItem('a', '{"b":{"c":1}}', tell)
  void storage.mergeItem('a', '{"b":{"d":2}}')
  void storage.getItem('a', tell)
  void storage.multiSet([
    ['e', '5'],
    ['f', '6'],
  ])
  void storage.multiRemove(['e'])
  // "no record" isn't JSON, so the merge fails. The callback gets the error, `f` keeps its "6",
  // and the tasks behind it still run.
  void storage.mergeItem('f', 'no record', tell).catch(() => {})
  void storage.getAllKeys(tell)
  expect(await storage.multiGet(['e', 'f'], tell)).toEqual([
    ['e', null],
    ['f', '6'],
  ])
  expect(said).toEqual([
    undefined,
    '{"b":{"c":1,"d":2}}',
    expect.any(SyntaxError),
    ['a', 'f'],
    [
      ['e', null],
      ['f', '6'],
    ],
  ])
})

test('a panel only clears its own entries, not those of the app or another panel; another account finds none', async () => {
  localStorage.setItem('homes', 'of the app')
  await storage.setItem('homes', 'changed')
  await storage.setItem('mode', '1')
  await panelStorage.set('pump', 'guide', 'seen')
  open('warmer')
  await storage.setItem('mode', '2')
  await storage.setItem('heat', '37')
  await panelStorage.set('warmer', 'guide', 'seen')

  await storage.clear()
  expect(await storage.getAllKeys()).toEqual([])
  expect(await storage.getItem('heat')).toBeNull()
  expect(await panelStorage.get('warmer', 'guide')).toBeNull()
  // `homes` was there before any panel wrote it, and `mode` was first written by `pump`. Writing
  // to them later didn't make them entries of `warmer`, so its `clear` has left both.
  expect([await storage.getItem('homes'), await storage.getItem('mode')]).toEqual(['changed', '2'])
  expect(await panelStorage.get('pump', 'guide')).toBe('seen')

  await clearPanelStorage()
  // Clearing for all panels removes `mode`, but `homes` still counts as the app's, even with the
  // value a panel gave it.
  expect([await storage.getItem('homes'), await storage.getItem('mode')]).toEqual(['changed', null])
  expect(await panelStorage.get('pump', 'guide')).toBeNull()
})
