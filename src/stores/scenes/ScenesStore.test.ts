import { makeAutoObservable, runInAction } from 'mobx'
import { NativeModules } from 'react-native'
import { globals } from '@/config/globals'
import { ScenesStore } from './ScenesStore'

const mockGet = jest.fn()
jest.mock('@/services/request/aepRequest', () => ({
  aepRequest: (path: string) => mockGet(path.replace('app/smartHome/homes/', '')),
}))

const settled = () => new Promise((resolve) => setTimeout(resolve))
const scene = (id: number) => ({ id, name: `Scene ${id}`, remark: '{"icon":"weinai"}' })
const ok = (data: unknown) => ({ success: true, code: 200, data })

let homes: { current: number; curHome: object }
let scenes: ScenesStore
/** Answers by path; a function decides when to answer. */
let server: Record<string, unknown>

beforeEach(() => {
  globals.token = 'token'
  server = { '1/manual_scenes': [scene(1), scene(2)], '2/manual_scenes': [scene(3)] }
  mockGet.mockImplementation(async (path: string) => {
    const answer = server[path]
    return ok(typeof answer === 'function' ? await answer() : (answer ?? []))
  })
  homes = makeAutoObservable({ current: 1, curHome: { favorites: [{ id: 9, sceneId: 2 }] } })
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
  expect(scenes.manualData).toEqual([])
  await settled()
  expect(scenes.manualData.map(({ id }) => id)).toEqual([3])
  answer()
  await late
  expect([scenes.manualData.map(({ id }) => id), scenes.loading]).toEqual([[3], false])
})

test('a failed list is an empty one; an automatic scene without its record stays in the list', async () => {
  await scenes.query()
  server['1/auto_scenes'] = [scene(5), scene(6)]
  server['1/auto_scenes/5'] = { id: 5, name: 'Full' }
  mockGet.mockImplementation(async (path: string) =>
    server[path] && path !== '1/manual_scenes' ? ok(server[path]) : { success: false, code: 500 },
  )
  await scenes.query()
  expect(scenes.manualData).toEqual([])
  expect(scenes.autoData.map(({ id, detail }) => [id, detail])).toEqual([
    [5, expect.objectContaining({ name: 'Full' })],
    [6, {}],
  ])
})

test('scenes that the voice assistant knows are marked, and a phone without any loses none', async () => {
  const all = jest.fn((answer) => answer(null, [{ sceneId: '2' }]))
  NativeModules.RNQuenmarShortcut = { getAllSiriShortcut: all }
  await scenes.query()
  expect(scenes.manualData.map(({ inShortcut }) => inShortcut)).toEqual([undefined, true])
  all.mockImplementation((answer) => answer(null, null))
  await scenes.query()
  expect(scenes.manualData.map(({ inShortcut }) => inShortcut)).toEqual([undefined, undefined])
  delete NativeModules.RNQuenmarShortcut
})

test('a manual scene opens with its pauses and steps, up to one that can’t be read', async () => {
  jest.spyOn(console, 'warn').mockImplementationOnce(() => {})
  const control = (attrs: string) => ({
    type: 'control',
    id: 4,
    delay: 5000,
    controlDevice: { id: 3, groupOrSno: 'SN1', cmds: [{ id: 8, attrs, productKey: 'key' }], remark: 'none' },
  })
  const actions = [
    control('{"switch":true}'),
    { type: 'manual_scene', manualSceneId: 2, delay: 0 },
    control('broken'),
    { type: 'notice' },
  ]
  server['1/manual_scenes/2'] = { ...scene(2), actions }
  await scenes.selectManual(2, 1, [{ id: 9, sceneId: 2, homeId: 1, type: 2 }])
  expect(scenes.detail).toMatchObject({ id: 2, icon: 'weinai', scenesType: 'MANUAL', collection: 2 })
  expect(scenes.detail.results).toEqual([
    expect.objectContaining({ type: 'DELAY', delay: 5 }),
    expect.objectContaining({ type: 'DEVICE_CTRL', attrs: { switch: true }, sno: 'SN1', controlId: 3 }),
    expect.objectContaining({ type: 'COMPLETE_MANUALLY', manualSceneId: 2 }),
  ])
})

test('a scene that is no longer asked for is not opened while the next one is on its way', async () => {
  server['1/manual_scenes/1'] = scene(1)
  let answer = () => {}
  server['1/manual_scenes/2'] = () =>
    new Promise((resolve) => {
      answer = () => resolve(scene(2))
    })
  const [first, second] = [scenes.selectManual(1, 1, []), scenes.selectManual(2, 1, [])]
  await first
  expect(scenes.detail.id).toBeUndefined()
  answer()
  await second
  expect(scenes.detail.id).toBe(2)
})

test('an automatic scene opens with its conditions', async () => {
  const report = (right: string, dataType: string) => ({
    attrs: [[{ left: 'switch', opt: '==', right }]],
    remark: JSON.stringify({ taskType: 'Power', dataType }),
  })
  server['1/auto_scenes/7'] = {
    ...scene(7),
    open: false,
    also: true,
    conditionTiming: [
      { repeat: ['mon', 'sat'], time: '07:30' },
      { repeat: null, time: '08:00' },
    ],
    conditionDeviceReport: [report('0', 'Boolean'), report('0', 'Number'), { type: 'alert', attrs: [['x']] }],
  }
  await scenes.selectAuto(7, 1)
  expect(scenes.detail).toMatchObject({ open: false, also: true, scenesType: 'AUTO' })
  expect(scenes.detail.conditions).toMatchObject([
    { type: 'DEVICE_REPORT', attrsType: 'normal', attrs: { switch: false }, label: 'Power' },
    { attrs: { switch: '0' } },
    { attrsType: 'alert', alertAttrs: [['x']], opt: '==' },
    { type: 'TIMER', repeat: '1,6', time: { hour: 7, min: 30 } },
    { repeat: '' },
  ])
})
