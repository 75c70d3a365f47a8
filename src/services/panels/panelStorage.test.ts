import { globals } from '@/config/globals'
import { givePanelStorageTo, panelStorage } from './panelStorage'

const read = () => panelStorage.get('T1', 'mode')
globals.token = 'token'

test('data of panels belongs to the account, even after a log-out', async () => {
  await givePanelStorageTo('1')
  await panelStorage.set('T1', 'mode', '2')
  expect(localStorage.getItem('templateService.serviceKey:T1:mode')).toBe('2')
  expect(await panelStorage.get('T2', 'mode')).toBeNull()

  globals.token = undefined
  expect(await read()).toBeNull()
  await panelStorage.set('T1', 'mode', '9')
  expect(await read()).toBe('9')

  await givePanelStorageTo('1')
  globals.token = 'token'
  expect(await read()).toBe('2')
  await givePanelStorageTo('2')
  expect(await read()).toBeNull()
})
