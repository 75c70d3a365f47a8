/*
 * Tests the scene store against a pretended server: the request function is replaced, while the
 * store and the scene code beneath it run for real. Before each test a new store gets a minimal
 * `homes` and a table of answers by path. A test then calls the store, or switches the current
 * home so that the store's reaction loads the lists, and checks what the store holds or which
 * requests were sent. Some answers are held back by hand, so that a test decides whether they
 * arrive before or after another change.
 */
import { makeAutoObservable, runInAction } from 'mobx'
import { NativeModules, Platform } from 'react-native'
import { globals } from '@/config/globals'
import { type TextKey, translate } from '@/config/i18n/translate'
import { phoneZone } from '@/services/clockZone'
import * as locations from '@/services/locationService'
import type { NewSceneResult, SceneCondition } from '@/services/scenes/types'
import { ScenesStore } from './ScenesStore'

const mockCall = jest.fn()
// Jest moves this call above the imports and lets the factory refer to outer variables only if
// their names begin with `mock`. The common start of the paths is cut off, so the tests can write
// `1/manual_scenes`.
jest.mock('@/services/request/aepRequest', () => ({
  aepRequest: (path: string, options: object) => mockCall(path.replace('app/smartHome/homes/', ''), options),
}))

/**
 * A timer fires after the promise callbacks that are already queued, so waiting for it lets
 * answers that are ready travel through the store.
 */
const settled = () => new Promise((resolve) => setTimeout(resolve))
const scene = (id: number) => ({ id, name: `Scene ${id}`, remark: '{"icon":"weinai"}' })
const ok = (data: unknown) => ({ success: true, code: 200, data })

const askHomes = jest.fn(async () => ({ success: true }))
let homes: { current: number; curHome: object; data: object[] }
let scenes: ScenesStore
/** Answers by path; a function decides when to answer. */
let server: Record<string, unknown>

beforeEach(() => {
  globals.token = 'token'
  server = { '1/manual_scenes': [scene(1), scene(2)], '2/manual_scenes': [scene(3)] }
  mockCall.mockReset().mockImplementation(async (path: string) => {
    const answer = server[path]
    // A path without an entry succeeds with an empty list. That is why a test need not list the
    // automatic scenes for a query to count as answered.
    return ok(typeof answer === 'function' ? await answer() : (answer ?? []))
  })
  // Observable, because the store's reaction follows `current`; a plain object would never trigger
  // it. `curHome` has no id here, so a refresh queries the scenes after the homes have loaded, not
  // at the same time.
  homes = makeAutoObservable({
    data: [{ id: 1 }, { id: 2 }],
    current: 1,
    curHome: { favorites: [{ id: 9, sceneId: 2 }] },
    initUserHomeInfo: askHomes,
  })
  scenes = new ScenesStore({ homes } as any)
})

test('a home shows its own scenes only, whichever answer comes first', async () => {
  await scenes.query()
  expect(scenes.collectionManualData.map(({ id, icon }) => [id, icon])).toEqual([[2, 'weinai']])

  let answer = () => {}
  server['1/manual_scenes'] = () =>
    new Promise((resolve) => {
      answer = () => resolve([scene(1)])
    })
  const late = scenes.query()
  runInAction(() => {
    homes.current = 2
  })
  // The reaction has already run when `runInAction` returns: it put the lists of home 1 aside and,
  // knowing none for home 2, emptied them. The answer for home 2 comes later.
  expect(scenes.manualData).toEqual([])
  await settled()
  expect(scenes.manualData.map(({ id }) => id)).toEqual([3])
  answer()
  await late
  expect(scenes.manualData.map(({ id }) => id)).toEqual([3])

  // The scenes of a home that was open before show immediately, but not for another account.
  runInAction(() => {
    homes.current = 1
  })
  expect(scenes.manualData.map(({ id }) => id)).toEqual([1, 2])
  // Home 2 was put aside with scene 3 when home 1 was reopened. Without the clearing in
  // `resetAccount`, switching to it again would show that scene at once.
  scenes.resetAccount()
  runInAction(() => {
    homes.current = 2
  })
  expect(scenes.manualData).toEqual([])
})

test('without an answer, or with a refusal, the lists stay', async () => {
  await scenes.query()
  for (const code of [0, 500]) {
    mockCall.mockImplementation(async (path: string) =>
      server[path] && path !== '1/manual_scenes' ? ok(server[path]) : { success: false, code },
    )
    await scenes.query()
    // The one favourite is still there, but `answeredHome` falls from 1 back to 0, so a kept list
    // can be told from one that was just loaded.
    expect([scenes.collectionManualData.length, scenes.answeredHome]).toEqual([1, 0])
  }
})

test('scenes with a Siri shortcut are marked; without any shortcut all scenes stay', async () => {
  // The id is text here and a number in the scene; the store compares both as numbers.
  const all = jest.fn((answer) => answer(null, [{ sceneId: '2' }]))
  NativeModules.RNQuenmarShortcut = { getAllSiriShortcut: all }
  await scenes.query()
  expect(scenes.manualData.map(({ inShortcut }) => inShortcut)).toEqual([undefined, true])
  all.mockImplementation((answer) => answer(null, null))
  await scenes.query()
  expect(scenes.manualData.map(({ inShortcut }) => inShortcut)).toEqual([undefined, undefined])
  // `NativeModules` is shared by the tests of this file, so the shortcut module must not stay
  // behind.
  delete NativeModules.RNQuenmarShortcut
})

test('a scene that is loaded after another or a new one was opened is ignored', async () => {
  server['1/manual_scenes/1'] = scene(1)
  server['1/auto_scenes/2'] = scene(2)
  const [first, second] = await Promise.all([scenes.selectManual(1, 1), scenes.selectAuto(1, 2)])
  expect([first.success, first.isStale, second.success, scenes.detail.id]).toEqual([false, true, true, 2])

  const late = scenes.selectManual(1, 1)
  scenes.resetDetail()
  scenes.setName('New')
  // `resetDetail` also begins a request of its own, which makes the pending load stale. Otherwise
  // scene 1 would replace the new scene and its name.
  expect((await late).success).toBe(false)
  expect(scenes.detail).toMatchObject({ name: 'New', hasChange: true })
  expect(scenes.detail.id).toBeUndefined()
})

test('simultaneous refreshes share one request, unless a scene was changed in between', async () => {
  expect(await Promise.all([scenes.refresh(), scenes.refresh()])).toEqual([true, true])
  expect(askHomes).toHaveBeenCalledTimes(1)
  const before = scenes.refresh()
  void scenes.deleteScenes(1, 2, 'MANUAL')
  await Promise.all([before, scenes.refresh()])
  // One call from the first pair and two from here. The last `refresh` shares the promise of
  // `before`, but the deletion in between makes `afterTurns` run the fetch a second time.
  expect(askHomes).toHaveBeenCalledTimes(3)
})

const command = { type: 'DEVICE_CTRL', sno: 'SN1', productKey: 'key', attrs: { switch: true } } as const
const pause = (delay: number) => ({ type: 'DELAY', delay }) as const
const manually = { type: 'COMPLETE_MANUALLY' } as const

// Several rows break more than one rule, which fixes the order of the checks: no steps (3) comes
// before no condition (2), which comes before only delays (4) and an empty name (1). The last row
// has neither name nor condition, yet its delays of 500 + 101 = 601 are reported first.
test.each<[string, SceneCondition[], NewSceneResult[], number, TextKey]>([
  ['', [manually], [command], 1, 'THE_NAME_CANNOT_BE_EMPTY'],
  ['', [], [command], 2, 'THE_CONDITION_CANNOT_BE_NULL'],
  ['', [], [], 3, 'THE_RESULT_CANNOT_BE_EMPTY'],
  ['', [manually], [pause(5), pause(15)], 4, 'YOU_CAN_NOT_JUST_SET_THE_DELAY'],
  ['Warm', [], [pause(20)], 2, 'THE_CONDITION_CANNOT_BE_NULL'],
  ['', [], [pause(500), command, pause(101), command], 5, 'THE_TOTAL_TIME_DELAY'],
])('a scene "%s" with %j and %j is refused', async (name, conditions, results, code, key) => {
  scenes.setName(name)
  // `forEach` passes the index as second argument. It equals the length of the list so far, so
  // each entry is appended. The methods can be passed without their store because they are bound
  // to it.
  conditions.forEach(scenes.addCondition)
  results.forEach(scenes.addResult)
  expect(await scenes.createAndEdit(1, [])).toEqual({ code, msg: translate(key) })
  expect(mockCall).not.toHaveBeenCalled()
})

test('a scene is saved, and then added to the home’s first page or removed from it', async () => {
  scenes.setName('Warm')
  scenes.addCondition(manually, 0)
  for (const result of [pause(600), command, pause(10)]) scenes.addResult(result, 9)
  scenes.setCollection(true)
  const sent = () => mockCall.mock.calls.map(([path, { method }]) => `${method} ${path}`)
  server['1/manual_scenes'] = { id: 8 }
  expect(await scenes.createAndEdit(1, [])).toMatchObject({ success: true })
  expect(sent()).toEqual(['POST 1/manual_scenes', 'POST 1/favorites'])
  // The pause of 600 becomes the delay of the step after it, in milliseconds. The final pause of
  // 10 has no step to delay: it isn't sent, and doesn't count towards the limit either.
  expect(mockCall.mock.calls[0][1].body.actions).toMatchObject([{ delay: 600_000, type: 'control' }])

  mockCall.mockClear()
  server['1/manual_scenes/8'] = { id: 8 }
  scenes.update({ detail: { ...scenes.detail, id: 8, kept: { id: 8, name: '', remark: '' } } })
  const shown = [{ id: 3, sceneId: 8, homeId: 1, type: 2 }]
  // With `collection` undefined the first page is left alone, although the scene is shown there;
  // just the scene itself is sent.
  scenes.update({ detail: { ...scenes.detail, collection: undefined } })
  await scenes.createAndEdit(1, shown)
  expect(sent()).toEqual(['PUT 1/manual_scenes/8'])
  scenes.setCollection(false)
  // From here on, paths without an entry are refused. Saving scene 8 still works, but removing its
  // favourite fails, which is reported as `markFailed` and not as a failed save.
  mockCall.mockImplementation(async (path: string) =>
    server[path] ? ok(server[path]) : { success: false, code: 500 },
  )
  expect(await scenes.createAndEdit(1, shown)).toMatchObject({ success: true, markFailed: true })
  expect(sent().at(-1)).toBe('DELETE favorites/3')
})

const past = { id: 3, time: '07:00', date: '2027-03-01', zone: phoneZone() }
test.each([
  ['off', { conditionTiming: [past] }, '1/auto_scenes/5/open?open=false'],
  ['on', { conditionTiming: [past] }, '1/auto_scenes/5'],
  ['on', { conditionTiming: [past], conditionWeather: [{}] }, '1/auto_scenes/5/open?open=true'],
  ['on', undefined, '1/auto_scenes/5/open?open=true'],
])(
  'switching %s a scene with %j sends one request, with the coming day if it is needed',
  async (to, conditions, path) => {
    // It is noon on 4 March, so 07:00 has passed for that day and the next one is on 5 March.
    // `setTimeout` stays real, so that code waiting for a timer goes on.
    jest.useFakeTimers({ now: new Date(2027, 2, 4, 12), doNotFake: ['setTimeout'] })
    // Without conditions the entry stays undefined, and reading the scene yields an empty list
    // instead of a scene. It is then switched on without a new date.
    server['1/auto_scenes/5'] = conditions && { ...scene(5), open: false, also: false, ...conditions }
    await scenes.toggleAutoScenes(1, 5, to === 'on')
    const sent = mockCall.mock.calls.filter(([, { method }]) => method !== 'GET')
    const body = { open: true, conditionTiming: [{ ...past, date: '2027-03-05' }] }
    expect(sent).toMatchObject([[path, path.includes('?') ? {} : { body }]])
    jest.useRealTimers()
  },
)

test('steps keep their order and keys while others are added, removed and moved', () => {
  const run = (manualSceneId: number) => ({ type: 'COMPLETE_MANUALLY', manualSceneId }) as const
  for (const result of [run(1), pause(5), run(2)]) scenes.addResult(result, 9)
  const [{ uniqueKey }] = scenes.detail.results
  scenes.addManualSceneResult([run(1), run(3)])
  const order = () =>
    scenes.detail.results.map((result) => ('manualSceneId' in result ? result.manualSceneId : '…'))
  expect(order()).toEqual([1, '…', 3])
  expect(scenes.detail.results[0].uniqueKey).toBe(uniqueKey)
  scenes.resultMove({ from: 0, to: 5 })
  expect(order()).toEqual(['…', 3, 1])
  // `to` counts in the list without the moved step: taking out 1 leaves the pause and 3, and index
  // 1 lies between them.
  scenes.resultMove({ from: 2, to: 1 })
  scenes.deleteResult(0)
  expect(order()).toEqual([1, 3])
})

test('changes are sent in order, and a list that may be older is requested again', async () => {
  let open = true
  const answers: (() => void)[] = []
  const answer = async () => {
    while (!answers.length) await settled()
    answers.shift()!()
    await settled()
  }
  mockCall.mockImplementation((path: string) => {
    const [, wanted] = path.split('?open=')
    if (wanted) open = wanted === 'true'
    // The data is fixed when the request arrives, not when it is answered, so the first list still
    // says that the scene is open.
    const data = path.endsWith('auto_scenes') ? [{ ...scene(5), open }] : []
    return new Promise((resolve) => answers.push(() => resolve(ok(data))))
  })
  const isOpen = () => scenes.autoData[0]?.open
  const list = scenes.query()
  await settled()
  const moves = [false, true, false].map((wanted) => scenes.toggleAutoScenes(1, 5, wanted))
  await answer()
  await answer()
  // The first move has reached the server, but the list was requested before it. The store
  // therefore doesn't show that list, though both of its answers have arrived.
  expect([open, isOpen()]).toEqual([false, undefined])
  // One more than there are moves: a scene is read before it is switched on.
  for (const _ of 'abcd') await answer()
  await Promise.all(moves)
  expect(open).toBe(false)
  await answer()
  await answer()
  await list
  // The moves found an empty list in the store and changed nothing there, so this value comes from
  // the repeated request.
  expect(isOpen()).toBe(false)
})

test('an iPhone watches the places of all homes, as many as it can', async () => {
  jest.replaceProperty(Platform, 'OS', 'ios')
  const set = jest.spyOn(locations, 'setRegionList')
  const place = { latitude: 1, longitude: 2, radius: 100, status: 'enter' }
  mockCall.mockResolvedValue(ok(Array.from({ length: 21 }, (_, id) => ({ ...place, id }))))
  await scenes.syncGeoFencies()
  expect(mockCall.mock.calls[0][1].body).toEqual([1, 2])
  const [[regions]] = set.mock.calls
  // iOS watches at most 20 regions for an app, so one of the 21 places is left out. The numeric id
  // becomes a text, `conditionId`.
  expect([regions.length, regions[7]]).toEqual([20, { ...place, conditionId: '7' }])
})
