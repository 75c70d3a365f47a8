/**
 * Checks that Android's repeated delivery of an opening link is ignored, by starting the app anew
 * several times while its storage stays.
 */
const LINK = 'tavemi://share/1'
/**
 * Jest lifts `jest.mock` above the imports and lets its factory use outer variables only if their
 * names begin with "mock".
 */
const mockPhone = { task: 1 }
jest.mock('../../../modules/phone-facts', () => ({ nativeFacts: { task: async () => mockPhone.task } }))

beforeEach(() => localStorage.clear())

/** Starts the app in an Android task, an entry of the recent apps, that the link has created. */
function start(task: number) {
  mockPhone.task = task
  // Forgets the promise that `appLife` shares between callers, as a new process would. Modules
  // have to be required after this to be the instances that the app uses.
  jest.resetModules()
  const { Linking, Platform } = require('react-native')
  Platform.OS = 'android'
  jest.spyOn(Linking, 'getInitialURL').mockResolvedValue(LINK)
  return jest.requireActual('./index.ts').appLife
}

test('an Android app follows a link once, however often it starts again from the recent apps', async () => {
  const links: (string | null)[] = []
  // The second start finds the digest of task 1 and gives null; task 2 changes the digest, so the
  // link counts again.
  for (const task of [1, 1, 2]) {
    const appLife = start(task)
    links.push(await appLife.initialLink())
    expect(await appLife.initialLink()).toBe(links.at(-1))
  }
  expect(links).toEqual([LINK, null, LINK])
})

test('a link is followed even if the phone’s storage is full', async () => {
  const appLife = start(1)
  jest.spyOn(require('../keyValue').keyValue, 'setItem').mockRejectedValue(new Error('No room'))
  jest.spyOn(console, 'warn').mockImplementation()
  expect(await appLife.initialLink()).toBe(LINK)
})
