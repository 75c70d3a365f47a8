/*
 * Runs the real stores through a restart, a logout and logins, with `localStorage` and a fake
 * `fetch` around them. Stored and answered records carry `MARK`, so one text search shows whether
 * anything of an account is left. Both tests use the same `stores` object, so the second starts
 * with the session that the first one leaves.
 */
import { runInAction } from 'mobx'
import { globals } from '@/config/globals'
import { secureStorage } from '@/platform/secure'
import { initCache, saveStores } from './persistence'
import { stores } from './registry'
import { login, logout } from './session'

const MARK = 'A4C138000086'
const device = { id: 'sdk-1', mac: MARK, productKey: 'pk', did: 'd1', bleCapability: { netStatus: 2 } }
/** Invalid records. */
const odd = [7, { id: {}, mac: {} }]
/**
 * Keyed by the names under which `initCache` looks for the stores. `HOME_HEADER_WEATHER` isn't one
 * of them, but it has to disappear at a logout too.
 */
const lastRun = {
  homes: { data: [{ id: 7, name: MARK, owner: true, rooms: [] }, ...odd], current: 7 },
  deviceList: {
    data: [device, ...odd],
    sdkDeviceList: [device],
    serviceDeviceList: [device],
    activeDevice: device,
  },
  deviceData: { data: { [`${MARK}pk`]: { data: { power_status: true }, updateTime: 1 } } },
  scenes: { manualData: [{ id: 1, name: MARK }, ...odd], allManualData: [{ id: 1, name: MARK }] },
  deviceShare: {
    list: [{ mac: MARK, productKey: 'pk' }, ...odd],
    receiveList: [{ mac: MARK, productKey: 'pk' }],
  },
  HOME_HEADER_WEATHER: { condTxt: MARK },
  appState: { isQAMode: true, aiAssistantEnabled: false },
}

test("the last run's data is restored, and the next account gets none of it", async () => {
  // No request succeeds, so the data found below can only come from the storage.
  window.fetch = jest.fn(async () => {
    throw new Error('offline')
  })
  for (const [name, value] of Object.entries(lastRun)) localStorage.setItem(name, JSON.stringify(value))
  globals.token = 'A'
  await initCache(stores)
  // Runs the waiting saves now instead of after their delay.
  await saveStores()

  const { homes, deviceList, deviceData, scenes, deviceShare, appState } = stores
  // Of the three stored homes, the number and the one whose id is an object are dropped.
  expect([homes.current, homes.data.length]).toEqual([7, 1])
  expect(deviceList.data).toMatchObject([{ did: 'd1' }])
  // JSON holds no functions, so `connect` must have been added again after the stored values were
  // set.
  expect(deviceList.sdkDeviceList[0].bleCapability?.connect).toBeInstanceOf(Function)
  // No panel is open at the start.
  expect(deviceList.activeDevice).toBeUndefined()
  expect(deviceData.data.get(`${MARK}pk`)?.seen).toEqual({ power_status: true })
  expect([scenes.manualData.length, scenes.allManualData.length]).toEqual([1, 1])
  expect([deviceShare.list.length, deviceShare.receiveList.length]).toEqual([1, 1])
  expect(appState.aiAssistantEnabled).toBe(false)

  await logout()
  await saveStores()
  // The spread copies all entries, so `MARK` is found in names as well as in values.
  expect(JSON.stringify({ ...localStorage })).not.toContain(MARK)
  // If the session can't be read at a start, the former account's data stays until somebody logs in.
  runInAction(() => {
    deviceShare.list = [{ mac: MARK } as never]
  })
  // Writes the record to the storage, so that the login below has something to remove.
  await saveStores()
  const handler = jest.fn()
  appState.showAlert('Remove?', MARK, [])
  appState.showImagePicker(handler)
  // The app may restart as soon as the new session is stored: by then the old data has to be gone.
  const kept: string[] = []
  const { setItem } = secureStorage
  // Copies `localStorage` just before a value goes to the secure storage. The copies show what a
  // restart at that moment would find.
  jest.spyOn(secureStorage, 'setItem').mockImplementation((key, value) => {
    kept.push(JSON.stringify({ ...localStorage }))
    return setItem(key, value)
  })
  await login({ token: 'B', uid: '2' })
  expect(deviceShare.list).toEqual([])
  expect(kept.filter((text) => text.includes(MARK))).toEqual([])
  // Without a copy, the check above would pass for an empty list.
  expect(kept).not.toEqual([])
  expect([appState.alertVisible, appState.imagePickerHandler]).toEqual([false, undefined])
})

test('answers that come after the end of their session are ignored', async () => {
  // One record has the fields that the different stores need, so the same answer suits all
  // requests.
  const record = { id: 1, name: MARK, nickname: MARK, mac: MARK, productKey: 'pk', remark: '{}', owner: true }
  let answers: Promise<unknown> = Promise.resolve()
  window.fetch = jest.fn(async (url: string) => {
    // `answers` is read when a request is made. Replacing it later holds back new requests without
    // touching earlier ones.
    await answers
    // These paths are answered with a single record, the others with a list.
    const isOne = /users\/detail|setting$|manual_scenes\/1$/.test(url)
    const text = JSON.stringify({ code: 200, data: isOne ? record : [record] })
    return { ok: true, status: 200, json: async () => JSON.parse(text), text: async () => text }
  }) as never
  const { homes, scenes, deviceShare, messages, userState } = stores
  const ask = () => [
    homes.initUserHomeInfo(),
    scenes.query(),
    scenes.queryAllManualScenes(),
    scenes.selectManual(1, 1),
    deviceShare.fetchList(),
    deviceShare.fetchReceiveList(),
    messages.getMessages(),
    messages.getSetting(),
    userState.getUserInfo(),
  ]
  const known = () =>
    [
      homes.data,
      scenes.manualData,
      scenes.autoData,
      scenes.allManualData,
      scenes.detail,
      deviceShare.list,
      deviceShare.receiveList,
      messages.data,
      messages.setting,
      userState.userInfo,
    ].map((data) => JSON.stringify(data).includes(MARK))

  // Scenes are loaded for the current home, so the homes come first.
  await homes.initUserHomeInfo()
  await Promise.all(ask())
  // In a live session the record reaches all the listed fields. Only then does its absence at the
  // end mean that late answers were ignored.
  expect(new Set(known())).toEqual(new Set([true]))
  let arrive = (_: unknown) => {}
  answers = new Promise((resolve) => {
    arrive = resolve
  })
  jest.mocked(fetch).mockClear()
  const late = ask()
  // The login must come after the requests were sent, or they would belong to the new session. The
  // timer lets pending work run between two checks.
  while (jest.mocked(fetch).mock.calls.length < late.length) await new Promise((next) => setTimeout(next))
  await login({ token: 'C', uid: '3' })
  arrive(0)
  await Promise.all(late)
  expect(new Set(known())).toEqual(new Set([false]))
  // Otherwise the home page would say that there are no homes.
  expect(homes.answered).toBeUndefined()
})
