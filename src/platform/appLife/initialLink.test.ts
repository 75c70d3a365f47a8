const LINK = 'tavemi://share/1'
const mockPhone = { task: 1 }
jest.mock('../../../modules/phone-facts', () => ({ nativeFacts: { task: async () => mockPhone.task } }))

test('an Android app follows a link once, however often it starts again from the recent apps', async () => {
  localStorage.clear()
  const starts = [1, 1, 2]
  const links: (string | null)[] = []
  for (const task of starts) {
    mockPhone.task = task
    jest.resetModules()
    const { Linking, Platform } = require('react-native')
    Platform.OS = 'android'
    jest.spyOn(Linking, 'getInitialURL').mockResolvedValue(LINK)
    const { appLife } = jest.requireActual('./index.ts')
    links.push(await appLife.initialLink())
    expect(await appLife.initialLink()).toBe(links.at(-1))
  }
  expect(links).toEqual([LINK, null, LINK])
})
