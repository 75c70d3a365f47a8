import { appLife } from '../appLife'
import { combine } from './combine'
import { permissions } from './index'

const press = (name: string) =>
  [...document.querySelectorAll('button')].find((button) => button.textContent === name)!.click()

test.each([
  [['granted', 'denied'], 'denied'],
  [['denied', 'blocked'], 'blocked'],
  [['unavailable', 'granted'], 'granted'],
  [['granted', 'limited'], 'limited'],
  [[], 'unavailable'],
] as const)('%j together are %s', (statuses, all) => {
  expect(combine([...statuses])).toBe(all)
})

test('a browser plays the phone: it asks twice, then only its settings help', async () => {
  for (const status of ['denied', 'blocked']) {
    const answer = permissions.request('camera')
    press('Don’t allow')
    expect(await answer).toBe(status)
  }
  expect(await permissions.request('camera')).toBe('blocked')

  const states: string[] = []
  const end = appLife.onStateChange((state) => states.push(state))
  const back = appLife.openSettings()
  ;[...document.querySelectorAll('label')].find((label) => label.textContent === 'camera')!.click()
  press('Back to the app')
  await back
  expect(await permissions.check('camera')).toBe('granted')
  expect(states).toEqual(['background', 'active'])
  end()
})
