/*
 * Sends messages to a WebPanelBridge as a web panel would and checks what it posts back. The
 * operations table takes the place of the panel's service. One bridge serves all tests, and
 * answer() empties the list of messages before each one it sends.
 */
import { createElement } from 'react'
import { WebPanelBridge } from './WebPanelBridge'

const pressed: string[] = []
const operations: Record<string, (...args: any[]) => unknown> = {
  // JSON turns an omitted argument into null. The default of 2 applies only if the bridge passes
  // undefined instead: 1 + 2 gives 3, whereas 1 + null would give 1.
  add: async (a: number, b = 2) => a + b,
  nothing: () => undefined,
  broken: () => Promise.reject(new Error('no')),
  AliIcon: () => ({ icon: createElement('svg'), name: 'a' }),
  // Two functions with the same source, as all functions have with Hermes.
  getUniversalMenu: () => [
    ['share', 'rename'].map((id) => ({
      id,
      onPress() {
        pressed.push(id)
        return id
      },
    })),
  ],
}

let messages: any[] = []
const onBackState = jest.fn()
const bridge = new WebPanelBridge(
  { operation: (name) => operations[name] },
  { post: (text) => messages.push(JSON.parse(text)), onBackState },
)

/**
 * Text is sent unchanged, so that broken JSON such as '{' can be tested too.
 */
async function answer(message: unknown) {
  messages = []
  await bridge.receive(typeof message === 'string' ? message : JSON.stringify(message))
  return messages
}
const call = (func: string, params?: unknown[]) =>
  answer({ cmd: 'callService', data: { func, params }, callbackID: 'x' })

beforeEach(() => jest.spyOn(console, 'warn').mockImplementation())

test.each<[string, () => Promise<any[]>, any[]]>([
  ['a result that comes later', () => call('add', [1, 2]), [{ cmd: 'callback', data: 3, callbackID: 'x' }]],
  ['an argument left out', () => call('add', [1, null]), [{ cmd: 'callback', data: 3, callbackID: 'x' }]],
  ['no result', () => call('nothing'), [{ cmd: 'callback', callbackID: 'x' }]],
  ['plain data only', () => call('AliIcon'), [{ cmd: 'callback', data: { name: 'a' }, callbackID: 'x' }]],
  ['a failure', () => call('broken'), []],
  ['an unknown operation', () => call('remove'), []],
  ['an unknown function', () => answer({ cmd: 'callAppFunc', data: { params: [{ funcHash: '0' }] } }), []],
  ['no message', () => answer('{'), []],
  ['nothing at all', () => answer('null'), []],
])('a web panel gets the answer to its call, or none: %s', async (_case, ask, expected) => {
  expect(await ask()).toEqual(expected)
})

test('a web panel gets a name for each function of the menu, and calls it by that name', async () => {
  const [{ data }] = await call('getUniversalMenu')
  const [[share, rename]] = data
  // The pattern fits 32 bytes in Base64: 43 characters and one '='.
  expect(share.onPress).toEqual({ cmd: 'appFunc', funcHash: expect.stringMatching(/^.{43}=$/) })
  const done = await answer({ cmd: 'callAppFunc', data: { params: [share.onPress] }, callbackID: 7 })
  // Calling the second function as well shows that the two names differ: pressed would otherwise
  // hold the same id twice.
  await answer({ cmd: 'callAppFunc', data: { params: [rename.onPress] } })
  expect([done, pressed]).toEqual([[{ cmd: 'callback', data: 'share', callbackID: 7 }], ['share', 'rename']])
})
