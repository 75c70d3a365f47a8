/*
 * Checks that passwords are read and saved correctly on top of a mocked `SecureStore`, even from
 * unreadable lists.
 */
import { SecureStore } from './secureStore'
import { getSSIDPassword, saveSSIDPassword } from './wifiPasswords'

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
  // Strings go in unchanged to play broken JSON, and null plays a key that was never written.
  jest
    .spyOn(SecureStore, 'getItem')
    .mockResolvedValue(typeof saved === 'string' ? saved : saved && JSON.stringify(saved))
  expect(await getSSIDPassword('home')).toBe(password)
})

test('each network keeps its last password, even if two are saved at once', async () => {
  // The extra field must survive when the password is replaced.
  const store: Record<string, string> = { wifiData: '[{"ssid":"home","key":"old","more":1}]' }
  jest.spyOn(SecureStore, 'getItem').mockImplementation(async (key) => store[key])
  jest.spyOn(SecureStore, 'setItem').mockImplementation(async (key, value) => {
    store[key] = value
  })
  // Each save has to read the list after the other has written it; if both read the old one, the
  // later write would lose a network.
  await Promise.all([saveSSIDPassword('home', 'new'), saveSSIDPassword('grandma', 'pie')])
  expect(JSON.parse(store.wifiData)).toEqual([
    { ssid: 'home', key: 'new', more: 1 },
    { ssid: 'grandma', key: 'pie' },
  ])
})
