import { builtPages } from './routes'
import { isRead, readScreen } from './screens'

test.each(builtPages())('%s has its screen', async (name) => {
  await readScreen(name)
  expect(isRead(name)).toBe(true)
})
