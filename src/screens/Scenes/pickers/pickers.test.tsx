import { act, fireEvent, render, screen } from '@testing-library/react'
import { observable } from 'mobx'
import type { ComponentType } from 'react'
import * as locations from '@/services/locationService'
import { navigation } from '@/services/navigation'
import type { SceneCondition, SceneResult } from '@/services/scenes/types'
import { Toast } from '@/services/toast'
import { StoresContext } from '@/stores/context'
import { ScenesStore } from '@/stores/scenes/ScenesStore'
import { WeatherStore } from '@/stores/WeatherStore'
import { getCityGroups } from './cityGroups'
import SceneDelay from './SceneDelay'
import SceneGeoFence from './SceneGeoFence'
import SceneRepeat from './SceneRepeat'
import SceneSelectContact from './SceneSelectContact'
import SceneSelectManualScene from './SceneSelectManualScene'
import SceneSelectSSAndSR from './SceneSelectSSAndSR'
import SceneSetScheduler from './SceneSetScheduler'
import WeatherThresholdPicker from './WeatherThresholdPicker'

let mockOk: (() => void) | undefined
jest.mock('@/components/buttons/useHeaderButton', () => ({
  useHeaderButton: (_id: string, text: unknown, onPress: () => void, isReady = true) => {
    mockOk = text && isReady ? onPress : undefined
  },
}))
jest.mock('@/components/hooks/useLeave', () => ({ useLeave: () => () => {} }))
const mockCall = jest.fn()
jest.mock('@/services/request/aepRequest', () => ({ aepRequest: (path: string) => mockCall(path) }))

const shanghai = { latitude: 31.2, longitude: 121.5, cityName: 'Shanghai' }
const home = { latitude: 1, longitude: 2, radius: 200 }
const run = (manualSceneId: number) =>
  ({ type: 'COMPLETE_MANUALLY', manualSceneId, uniqueKey: `${manualSceneId}` }) as const
const conditions: SceneCondition[] = [
  { type: 'WEATHER', left: 'tmp', opt: '>=', right: '0', id: 5, ...shanghai },
  { type: 'FENCE', status: 'enter', ...home },
]
const results: SceneResult[] = [run(1), { type: 'DELAY', delay: 75, uniqueKey: 'pause' }, run(2)]

let stores: { scenes: ScenesStore; weather: WeatherStore; [name: string]: any }
beforeEach(() => {
  mockCall.mockReset().mockResolvedValue({ success: true, code: 200, data: {} })
  const homes = observable({ current: 1, curHome: { id: 1 }, data: [] })
  const scenes = new ScenesStore({ homes } as any)
  const manualData = [1, 2, 3].map((id) => ({ id, name: `Scene ${id}`, remark: {} })) as never
  scenes.update({ manualData, answeredHome: 1, cache: { repeat: '3' } })
  scenes.update({ detail: { ...scenes.detail, scenesType: 'AUTO', conditions, results } })
  const location = observable({ loading: false, latitude: null, query: jest.fn(async () => null) })
  const contact = {
    data: [
      { id: 1, areaCode: '+86', mobile: '138', name: 'Ann' },
      { id: 2, areaCode: '+86', mobile: '139', name: 'Ben' },
    ],
  }
  const wallet = { balance: 0, getBalance: jest.fn() }
  stores = { scenes, homes, location, contact, wallet, weather: new WeatherStore() }
})

async function open(Page: ComponentType<any>, params: object, name = '') {
  const route = { key: 'page', name, params }
  const page = render(
    <StoresContext.Provider value={stores as never}>
      <Page route={route} navigation={navigation} />
    </StoresContext.Provider>,
  )
  await act(async () => {})
  return page
}
async function touch(...texts: string[]) {
  for (const text of texts) await act(async () => void fireEvent.click(screen.getByText(text)))
}
const ok = () => act(async () => mockOk?.())

const pages: [string, ComponentType<any>, object, string[], (scenes: ScenesStore) => unknown, unknown][] = [
  ['a new delay is a minute', SceneDelay, { taskIndex: 3 }, [], at('results', 3), { delay: 60 }],
  ['a delay keeps its seconds', SceneDelay, { taskIndex: 1 }, ['2'], at('results', 1), { delay: 135 }],
  [
    'noon is the hour 0 of the afternoon',
    SceneSetScheduler,
    { taskIndex: 2 },
    ['PM', '0', '30'],
    at('conditions', 2),
    { time: { hour: 12, min: 30 }, repeat: '3' },
  ],
  [
    'days are counted from Sunday, whichever was touched first',
    SceneRepeat,
    {},
    ['Wed', 'Fri', 'Mon'],
    ({ cache }) => cache,
    { repeat: '1,5', path: 3 },
  ],
  ['no day means once', SceneRepeat, {}, ['Wed'], ({ cache }) => cache, { repeat: '-1' }],
  [
    'sunset is compared with nothing',
    SceneSelectSSAndSR,
    { taskIndex: 2 },
    ['Sunset'],
    at('conditions', 2),
    { left: 'ss', opt: '==', right: '', ...shanghai },
  ],
  [
    'contacts stand in the order in which they were chosen',
    SceneSelectContact,
    { taskIndex: 3, index: 3, typeIndex: 2 },
    ['+86139 Ben', '+86138 Ann'],
    at('results', 3),
    { notice: { noticeType: 'tel', targets: '139,138' } },
  ],
  [
    'scenes that were already chosen keep their order',
    SceneSelectManualScene,
    {},
    ['Scene 1', 'Scene 3'],
    ({ detail }) =>
      detail.results.map((result) => (result.type === 'COMPLETE_MANUALLY' ? result.manualSceneId : 0)),
    [0, 2, 3],
  ],
]
function at(list: 'conditions' | 'results', place: number) {
  return ({ detail }: ScenesStore) => detail[list][place]
}

test.each(pages)('%s', async (_, Page, params, texts, written, expected) => {
  stores.weather.update(shanghai)
  const before = JSON.stringify(stores.scenes.detail)
  await open(Page, params)
  await touch(...texts)
  expect(JSON.stringify(stores.scenes.detail)).toBe(before)
  await ok()
  expect(written(stores.scenes)).toEqual(
    Array.isArray(expected) ? expected : expect.objectContaining(expected as object),
  )
})

test('a weather condition needs a place; a city that is picked while the phone is being located stays', async () => {
  let find = (_: unknown) => {}
  stores.location.query = () =>
    new Promise((resolve) => {
      find = resolve
    })
  await open(WeatherThresholdPicker, { taskIndex: 2 }, 'SceneSelectHum')
  expect(mockOk).toBeUndefined()
  await act(async () => void stores.weather.query(shanghai))
  await act(async () => find({ latitude: 50, longitude: 8, detail: { citySimpleName: 'Frankfurt' } }))
  await ok()
  expect(stores.scenes.detail.conditions[2]).toMatchObject({ left: 'hum', opt: '<=', right: 0, ...shanghai })
})

test('a delay that was merged from several keeps its ten minutes', async () => {
  const pause = { type: 'DELAY', delay: 600, uniqueKey: 'pause' } as const
  stores.scenes.update({ detail: { ...stores.scenes.detail, results: [pause] } })
  await open(SceneDelay, { taskIndex: 0 })
  // The minutes and the seconds.
  expect(screen.getAllByText('10')).toHaveLength(2)
  await ok()
  expect(stores.scenes.detail.results[0].delay).toBe(600)
})

test('a threshold of zero degrees is shown and written again', async () => {
  stores.weather.update(shanghai)
  await open(WeatherThresholdPicker, { taskIndex: 0 }, 'SceneSelectTmp')
  await ok()
  expect(stores.scenes.detail.conditions[0]).toEqual({
    type: 'WEATHER',
    left: 'tmp',
    opt: '>=',
    right: 0,
    path: 3,
    ...shanghai,
  })
})

test('a place on the map starts the scene; without one nothing is written, and a refusal says why', async () => {
  const pick = jest.spyOn(locations, 'pickRegion').mockResolvedValueOnce({ success: true })
  const error = jest.spyOn(Toast, 'error').mockReturnValue(undefined as never)
  const next = jest.spyOn(navigation, 'navigate')
  await open(SceneGeoFence, { taskIndex: 1 })
  await touch('Leaving a place')
  expect(pick).toHaveBeenLastCalledWith(home)
  pick.mockResolvedValueOnce({ success: false, showToast: true, permission: true, isAlways: false })
  await touch('Leaving a place')
  expect(error.mock.calls).toEqual([[expect.stringContaining('Always')]])
  expect([stores.scenes.detail.conditions, next.mock.calls]).toEqual([conditions, []])

  pick.mockResolvedValueOnce({ success: true, data: { ...home, radius: 500 } })
  await touch('Leaving a place')
  expect(stores.scenes.detail.conditions[1]).toEqual({
    type: 'FENCE',
    status: 'leave',
    ...home,
    radius: 500,
    path: 3,
  })
  expect(next).toHaveBeenCalledWith('SceneDetail', { taskIndex: 1 })
})

test('Hong Kong and Macao are listed by their Chinese names', () => {
  const cities = ['hongkong', 'macao'].map((cityEN) => ({ cityEN, cityCN: '', latitude: 0, longitude: 0 }))
  expect(getCityGroups(cities)).toEqual([
    { key: 'a', data: [cities[1]] },
    { key: 'x', data: [cities[0]] },
  ])
})
