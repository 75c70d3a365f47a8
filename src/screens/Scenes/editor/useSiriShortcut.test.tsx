/*
 * Runs the Siri hook against a fake native module and follows one scene from "not in Siri" to
 * "added" to "phrase changed". The fake functions answer from the shared `answers` table, which
 * the test rewrites between the steps, so the order of the steps matters. Toast calls and the
 * arguments of the native calls show which way the hook took.
 */
import { act, renderHook, waitFor } from '@testing-library/react'
import { NativeModules } from 'react-native'
import { globals } from '@/config/globals'
import { getTemplateConfig } from '@/config/templateConfig'
import { ServiceManager } from '@/services/serviceManager'
import { Toast } from '@/services/toast'
import { StoresContext } from '@/stores/context'
import { useSiriShortcut } from './useSiriShortcut'

// Stands in for focus handling with a plain effect, so the hook can be rendered without a
// navigator.
jest.mock('@react-navigation/native', () => ({
  useFocusEffect: (run: () => void) => jest.requireActual('react').useEffect(run, [run]),
}))
// "blocked" is not among the statuses that the hook accepts, hence `isAllowed: false` below.
jest.mock('@/services/permissions/status', () => ({ getPermissionStatus: async () => 'blocked' }))
jest.mock('@/services/statistics')

/**
 * Arguments for the callback of each native function: the error first, then the result.
 */
const answers: Record<string, [error: unknown, result?: unknown]> = {}
/**
 * The callback is taken from the last argument. A function without an entry in `answers` succeeds
 * with an empty object, so at first `getSiriShortcut` gives no UUID and `isKnown` is false.
 */
const nativeCall = (name: string) =>
  jest.fn((...given: any[]) => given.at(-1)(...(answers[name] ?? [null, {}])))
const names = ['isSiriShortcutEnabled', 'getSiriShortcut', 'addSiriShortcut', 'editSiriShortcut']
const assistant = Object.fromEntries(names.map((name) => [name, nativeCall(name)]))

const detail = { id: 7, name: 'Night', icon: 'weinai' }
const wrapper = ({ children }: any) => (
  <StoresContext.Provider value={{ scenes: { detail } } as never}>{children}</StoresContext.Provider>
)

test('a scene is added to Siri, then its phrase is changed; closing Siri’s page is no failure', async () => {
  jest.spyOn(ServiceManager, 'getAepApiUrl').mockResolvedValue('https://brand/')
  const [success, error] = (['success', 'error'] as const).map((kind) =>
    jest.spyOn(Toast, kind).mockReturnValue(),
  )
  // The configuration, the native module and the enabled answer must be in place before the hook
  // is rendered, because its first effect already reads them.
  getTemplateConfig().supportShortcut = { enable: true }
  NativeModules.RNQuenmarShortcut = assistant
  globals.token = 'secret'
  answers.isSiriShortcutEnabled = [null, true]
  const { result } = renderHook(() => useSiriShortcut(5), { wrapper })
  await waitFor(() =>
    expect(result.current).toMatchObject({ isOffered: true, isKnown: false, isAllowed: false }),
  )

  // A cancelled page leaves the count of error messages at 0, and a real failure raises it to 1.
  for (const [failure, messages] of [
    ['Cancelled!', 0],
    ['Broken', 1],
  ] as const) {
    answers.addSiriShortcut = [failure]
    await act(result.current.add)
    expect(error).toHaveBeenCalledTimes(messages)
  }
  // From here adding succeeds and the lookup after it finds UUID "U", which turns `isKnown` to
  // true.
  answers.addSiriShortcut = [null]
  answers.getSiriShortcut = [null, { UUID: 'U' }]
  await act(result.current.add)
  expect(success).toHaveBeenCalledTimes(1)
  expect(assistant.addSiriShortcut.mock.lastCall?.[0]).toMatchObject({
    url: 'https://brand/app/smartHome/homes/5/manual_scenes/7/execute',
    token: 'secret',
    sceneId: '7',
  })
  expect(result.current.isKnown).toBe(true)
  // With a known UUID the same `add` now changes the phrase instead of adding a second shortcut.
  await act(result.current.add)
  expect(assistant.editSiriShortcut.mock.lastCall?.[0]).toEqual({ sceneId: '7', UUID: 'U' })
})
