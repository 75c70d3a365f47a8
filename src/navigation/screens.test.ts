import { pages } from './routes'
import { isLoaded, loadScreen } from './screens'

test.each(Object.keys(pages))('%s has its screen', async (name) => {
  await loadScreen(name)
  expect(isLoaded(name)).toBe(true)
})

test('only what the app can begin with is read without its family', () => {
  const own = Object.keys(pages).filter((name) => typeof pages[name][1] === 'function')
  expect(own.sort()).toEqual(['HomeStack', 'Login', 'Main'])
})
