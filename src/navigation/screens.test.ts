/*
 * Loads each entry of `pages`, since the compiler accepts any path after the family's name.
 */
import { pages } from './routes'
import { isLoaded, loadScreen } from './screens'

test.each(Object.keys(pages))('%s has its screen', async (name) => {
  await loadScreen(name)
  // Names from `pages` count as loaded only once registered.
  expect(isLoaded(name)).toBe(true)
})

test('only the first pages of the app are loaded without their family', () => {
  const own = Object.keys(pages).filter((name) => typeof pages[name].file === 'function')
  expect(own.sort()).toEqual(['HomeStack', 'Login', 'Main'])
})
