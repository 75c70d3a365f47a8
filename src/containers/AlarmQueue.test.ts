import { runInAction } from 'mobx'
import { globals } from '@/config/globals'
import { setNavigation } from '@/services/navigation'
import { productService } from '@/services/products/productService'
import { DeviceDataStore } from '@/stores/deviceData/DeviceDataStore'
import type { RootStores } from '@/stores/registry'
import { AlarmQueue } from './AlarmQueue'

// The queue waits a moment before it shows the next alarm after a page has closed; the tests skip
// that delay by running the timers.
jest.useFakeTimers()

/**
 * The address is written in capitals here and in small letters in the alarms, so the tests also
 * need the two to be matched regardless of case.
 */
const pump = { mac: 'AA:01', productKey: 'pump', name: 'Pump' }
const alarm = (name: string, mac = 'aa:01') => ({
  type: 'alerts',
  level: 1,
  time: 1,
  name,
  device: { mac, productKey: 'pump' },
})

let pages: { name: string }[]
let goToDevicePage: jest.Mock
/**
 * Panels are found by the product object itself, not by its key; a product without an entry has no
 * panel.
 */
const panels = new Map<object, object>()

/**
 * Fills the store before the queue starts to watch, so the first alarm is already on screen when
 * this returns.
 */
function begin(...names: string[]) {
  const deviceData = new DeviceDataStore()
  deviceData.pushAlarmInfoToQueue(names.map((name) => alarm(name)))
  pages = []
  // Resolves without an answer, which the queue takes for success; only an answer with success set
  // to false counts as refused.
  goToDevicePage = jest.fn(async () => void pages.push({ name: 'TemplateScreen' }))
  const queue = new AlarmQueue({
    deviceData,
    deviceList: { data: [pump] },
    templates: {
      priorityDownloads() {},
      asyncGetComponent: async (product: object) => panels.get(product) ?? null,
    },
    homes: { goToDevicePage: (...given: unknown[]) => goToDevicePage(...given) },
  } as unknown as RootStores)
  queue.watch()
  // Assigns a whole new array, since the queue's reaction follows the reference of the list.
  const replace = (alarms: ReturnType<typeof alarm>[]) =>
    runInAction(() => {
      deviceData.alarmQueue = alarms
    })
  return {
    queue,
    replace,
    waiting: () => deviceData.alarmQueue.map(({ name }) => name),
    onScreen: () => (queue.shown ? queue.alarm?.name : undefined),
  }
}

beforeEach(() => {
  globals.token = 'token'
  setNavigation({ routes: () => pages } as any)
})

test('the first alarm of a device on the list is shown; those before it are dropped', () => {
  const { replace, waiting, onScreen, queue } = begin()
  replace([alarm('gone', 'BB'), alarm('hot'), alarm('empty')])
  // The alarm of the unlisted device is deleted from the store, and the one shown carries the
  // listed device, with its name, in place of the alarm's own.
  expect([onScreen(), waiting(), queue.alarm?.device]).toEqual(['hot', ['hot', 'empty'], pump])
  replace([alarm('urgent'), alarm('hot')])
  expect(onScreen()).toBe('urgent')
  queue.confirm()
  expect([onScreen(), waiting()]).toEqual(['hot', ['hot']])
  // The log-out empties the queue.
  replace([])
  expect(onScreen()).toBeUndefined()
  globals.token = undefined
  replace([alarm('hot')])
  expect(onScreen()).toBeUndefined()
})

test('while an alarm’s device page is open only other alarms are shown; then the next one follows', async () => {
  const { replace, waiting, onScreen, queue } = begin('hot', 'empty')
  await queue.openDevice()
  expect([onScreen(), goToDevicePage.mock.calls[0][0]]).toEqual([undefined, pump])
  // The hot alarm is still in the store while its page is open, so it heads the list again and
  // must not pop up over its own page.
  replace([alarm('hot'), alarm('empty')])
  expect(onScreen()).toBeUndefined()
  replace([alarm('urgent'), alarm('hot'), alarm('empty')])
  expect(onScreen()).toBe('urgent')
  await queue.openDevice()
  // The page opened last returns first. Its alarm is deleted, but the first page is still open, so
  // no timer starts and the rest stays on hold.
  goToDevicePage.mock.calls[1][1].callback()
  jest.runAllTimers()
  expect([onScreen(), waiting()]).toEqual([undefined, ['hot', 'empty']])
  // With the last page gone the pause ends, and the next alarm appears after the delay.
  goToDevicePage.mock.calls[0][1].callback()
  jest.runAllTimers()
  expect([onScreen(), waiting()]).toEqual(['empty', ['empty']])
})

test.each([
  ['refused', async () => ({ success: false, error_message: 'Device Not Found' })],
  ['failing', () => Promise.reject(new Error('no route'))],
])('a %s device page doesn’t hold up the alarms', async (_which, answer) => {
  const { waiting, onScreen, queue } = begin('hot', 'empty')
  goToDevicePage.mockImplementation(answer)
  // A refusal and a rejection both count as a page that has returned at once: the alarm is deleted
  // and the next one follows.
  await queue.openDevice()
  jest.runAllTimers()
  expect([onScreen(), waiting()]).toEqual(['empty', ['empty']])
})

test('a device page that has closed without calling back counts as closed', async () => {
  const { replace, onScreen, queue } = begin('hot')
  await queue.openDevice()
  // The page leaves the navigation without its callback; the next change of the queue notices
  // this.
  pages = []
  replace([alarm('hot'), alarm('empty')])
  jest.runAllTimers()
  expect(onScreen()).toBe('empty')
})

test('a device page gets the alarm that was tapped, also with the panel of another product', async () => {
  const lender = { productKey: 'other' }
  productService.data = [{ productKey: 'pump', useOtherProductTemplate: 'other' }, lender] as never
  // The panel is filed under the entry read back from the service, because the map compares keys
  // by identity.
  panels.set(productService.data[1], { getRouterParams: ({ name }: { name: string }) => ({ alarm: name }) })
  const { queue } = begin('hot')
  await queue.openDevice()
  expect(goToDevicePage.mock.calls[0][1]).toMatchObject({ alarm: 'hot' })
})

test('an alarm that is closed while its panel loads opens no page', async () => {
  const { queue } = begin('hot')
  // Not awaited on purpose: the call stops at the loading of the panel, and the alarm is closed in
  // that gap.
  const opening = queue.openDevice()
  queue.confirm()
  await opening
  expect(goToDevicePage).not.toHaveBeenCalled()
})
