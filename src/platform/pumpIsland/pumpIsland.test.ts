/**
 * Runs the phone module without its native part and plays the system's role by calling the
 * listener that it registers. `mockRespond` holds that listener once `onPress` has run.
 */
let mockRespond = (_response: object) => {}
jest.mock('expo-notifications', () => ({
  addNotificationResponseReceivedListener: (listener: typeof mockRespond) => {
    mockRespond = listener
    return { remove() {} }
  },
}))
jest.mock('expo', () => ({ requireOptionalNativeModule: () => null }))

const response = (actionIdentifier: string, categoryIdentifier: string | null, data: object | null) => ({
  actionIdentifier,
  notification: { request: { content: { categoryIdentifier, data } } },
})

test('without the native module an iPhone shows a notification; presses on other notifications are ignored', () => {
  const { pumpIsland } = jest.requireActual('./index.ts')
  expect([pumpIsland.system, pumpIsland.module]).toEqual(['ios', null])
  // Adds a listener and removes it at once: neither may throw without an emitter.
  pumpIsland.on('PumpIslandPowerPress', () => {})()

  const presses: object[] = []
  pumpIsland.notification.onPress((data: object) => presses.push(data))
  mockRespond(response('open', 'news', { deviceId: 'news' }))
  mockRespond(response('open', 'pump_island_power', { deviceId: 'a' }))
  mockRespond(response('power_toggle', null, null))
  // "news" is dropped, the second press counts by its category, and the third by its button, with
  // null data turned into an empty object.
  expect(presses).toEqual([{ deviceId: 'a' }, {}])
})
