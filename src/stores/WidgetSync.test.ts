/*
 * Runs the synchronization on hand-made stores and reads back what the widgets hold. The product
 * mock takes the product key as the number of items a device offers, so `devices(3, 0, 1)`
 * describes three devices with that many items. The cases cover the size limits, the user's own
 * choices, a log-out during loading and the storage of the token.
 */
import { observable, observableRef, runInAction } from 'mobx'
import { globals } from '@/config/globals'
import { getTemplateConfig } from '@/config/templateConfig'
import { secureStorage } from '@/platform/secure'
import { widgets } from '@/platform/widgets'
import { clearWidgetData, saveChoice } from '@/services/widgets/choices'
import { synchronizeWidget } from './WidgetSync'

const mockItems = (count: number) => Array.from({ length: count }, (_, id) => ({ id }))
jest.mock('@/services/products/productService', () => ({
  getItemForPk: (productKey: string) => {
    const count = Number(productKey)
    return { convenientControl: mockItems(count), convenientState: mockItems(count) }
  },
}))

const on = { enable: true }
Object.assign(getTemplateConfig().widget, {
  supportControlWidget: on,
  supportStateWidget: on,
  supportSceneWidget: on,
})

const scene = (id: number, homeId = 1) => ({ id, name: `scene ${id}`, homeId })
/** Devices, given the number of items that each offers. */
const devices = (...counts: number[]) =>
  counts.map((count, i) => ({ mac: `A${i}`, productKey: String(count), isOnline: i > 0 }))

let stores: any
beforeEach(async () => {
  // The device watch ends by a 20-second timer, which under fake timers fires only if a test moves
  // the clock that far.
  jest.useFakeTimers()
  globals.token = 'token'
  // Another session number makes runs left over from an earlier test stop at their `isCurrent`
  // check.
  globals.session += 1
  await clearWidgetData()
  stores = {
    deviceList: observable({ data: devices(5, 5, 5, 5) }, { data: observableRef }),
    homes: { data: [{ id: 1, name: 'Home' }] },
    scenes: { allManualData: [scene(1), scene(2, 9)], queryAllManualScenes: jest.fn(async () => true) },
  }
})
afterEach(() => {
  localStorage.removeItem('phone.system')
  jest.useRealTimers()
})

const widgetContents = async () => ({
  control: (await widgets.read('control'))?.map(({ mac, config }) => `${mac} ${config.length}`),
  state: (await widgets.read('state'))?.map(({ mac, id }) => `${mac} ${id}`),
  scene: (await widgets.read('scene'))?.map(({ id, homeName }) => `${id} ${homeName}`),
})

// A0 is the one unreachable device, so it comes last. With four devices of 5 items, Android's 12
// places go to A1 (5), A2 (5) and A3 (2), and A0 gets none. With 3, 0 and 1 items, A1 has nothing
// to show and drops out. On iOS the limit counts devices: A1 to A16 of 20.
test.each([
  ['android', [5, 5, 5, 5], ['A1 5', 'A2 5', 'A3 2']],
  ['android', [3, 0, 1], ['A2 1', 'A0 3']],
  ['ios', [...Array(20).fill(1)], Array.from({ length: 16 }, (_, i) => `A${i + 1} 1`)],
])(
  'on %s, widgets hold as much as fits of devices with %j items, reachable ones first',
  async (system, counts, control) => {
    localStorage.setItem('phone.system', system)
    stores.deviceList.data = devices(...counts)
    await synchronizeWidget(stores)
    const { state, ...others } = await widgetContents()
    // Scene 2 belongs to home 9, which isn't among the homes, so scene 1 is the only one expected.
    expect(others).toEqual({ control, scene: ['1 Home'] })
    expect(state).toHaveLength(
      Math.min(
        16,
        counts.reduce((sum, count) => sum + count),
      ),
    )
  },
)

test('lists follow the devices until the user has made a choice, which later runs keep', async () => {
  await synchronizeWidget(stores)
  // An empty list is a choice as well, and mustn't be filled again.
  await saveChoice('control', [])
  runInAction(() => {
    stores.deviceList.data = devices(1, 1)
  })
  // The refill that the shorter list starts is awaited by nobody; advancing by 0 lets its promises
  // finish while the watch goes on.
  await jest.advanceTimersByTimeAsync(0)
  expect(await widgetContents()).toMatchObject({ control: [], state: ['A1 0', 'A0 0'] })

  // Fresh module copies stand for a later start of the app: state in memory is gone and the stored
  // choice remains. The token and the widget settings live in such modules, so they are set again.
  await jest.isolateModulesAsync(async () => {
    const later = require('./WidgetSync')
    require('@/config/globals').globals.token = 'token'
    Object.assign(require('@/config/templateConfig').getTemplateConfig().widget, getTemplateConfig().widget)
    await later.synchronizeWidget(stores)
  })
  expect(await widgetContents()).toMatchObject({ control: [] })
})

test('scenes that are loaded after a choice or a log-out change nothing', async () => {
  stores.scenes.queryAllManualScenes = () => saveChoice('scene', [])
  await synchronizeWidget(stores)
  expect(await widgetContents()).toMatchObject({ scene: [] })

  await clearWidgetData()
  stores.scenes.queryAllManualScenes = async () => {
    // The token stays set, so the changed session number is what has to stop the run.
    globals.session += 1
    await clearWidgetData()
  }
  await synchronizeWidget(stores)
  expect(await widgetContents()).toEqual({ control: undefined, state: undefined, scene: undefined })
})

test('the session token for widgets is stored as a secret, and removed with the lists', async () => {
  await widgets.setUpAppInfo({ token: 'sesame' } as never)
  expect(JSON.stringify({ ...localStorage })).not.toContain('sesame')
  expect(await secureStorage.getItem('widgetAppInfo')).toContain('sesame')
  await clearWidgetData()
  expect(await secureStorage.getItem('widgetAppInfo')).toBeNull()
})
