import { SecureStore } from './secureStore'
import { getSSIDPassword } from './wifiPasswords'

test.each([
  [
    [
      { ssid: 'home', key: 'first' },
      { ssid: 'home', key: 'second' },
    ],
    'first',
  ],
  [[{ ssid: 'Home', key: 'other' }], ''],
  [null, ''],
  ['{broken', ''],
])('with %j saved, the password is "%s"', async (saved, password) => {
  jest
    .spyOn(SecureStore, 'getItem')
    .mockResolvedValue(typeof saved === 'string' ? saved : saved && JSON.stringify(saved))
  expect(await getSSIDPassword('home')).toBe(password)
})
