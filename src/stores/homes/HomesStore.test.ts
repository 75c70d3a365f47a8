/*
 * Runs a real `HomesStore` on top of the mocked request function, so the REST functions in between
 * take part, while the sibling stores are plain fakes. Before each test the fakes and the store
 * are built anew, and a test may still change the fakes' maps before it acts. Answers to list
 * requests are queued first and used up in the order of the requests, so each reload that a test
 * causes needs its own answer.
 */
import { autorun } from 'mobx'
import { imagePalette } from '@/platform/imagePalette'
import { CapacityState } from '@/services/device/capacity'
import type { DeviceRecord } from '@/services/device/types'
import { navigation } from '@/services/navigation'
import type { HomeRecord } from '@/services/rest/homes'
import { Toast } from '@/services/toast'
import { HomesStore } from './HomesStore'

const mockList = jest.fn()
const mockPut = jest.fn()
// Jest moves this call above the imports. The mocks are only read when a request is made, by which
// time they are initialised. Every method but GET ends up in `mockPut`.
jest.mock('@/services/request/aepRequest', () => ({
  aepRequest: (path: string, { method }: { method: string }) =>
    method === 'GET' ? mockList(path) : mockPut(path),
}))
jest.mock('@/platform/imagePalette', () => ({ imagePalette: { read: jest.fn(async () => []) } }))
jest.mock('@/services/toast')

/**
 * A timer fires after the promise callbacks that are already pending, so work that the store
 * started without awaiting it has finished by then.
 */
const settled = () => new Promise((resolve) => setTimeout(resolve))
/**
 * The MAC begins in lower case while `sdkDeviceList` has it in upper case, so finding a device
 * depends on a comparison that ignores case. Device ids come out as 'AAApump'.
 */
const device = (sno: string) => ({ sno, mac: `aa${sno}`, productKey: 'pump', name: sno }) as DeviceRecord
/**
 * Ids divisible by ten are default rooms, whose name the store replaces by a translated one; that
 * is why a room name is only checked for room 11.
 */
const room = (id: number, snos: string[], groups: object[] = []) => ({
  id,
  name: `Room ${id}`,
  default: id % 10 === 0,
  devices: snos.map(device),
  groups,
})
const home = (id: number, rooms: object[] = [], owner = true) => ({ id, name: `Home ${id}`, owner, rooms })

let homes: HomesStore
let deviceList: any
let deviceGroup: any

const answerWith = (...list: object[]) => mockList.mockResolvedValueOnce({ success: true, data: list })
const load = async (...list: object[]) => {
  answerWith(...list)
  await homes.initUserHomeInfo()
}
/** Starts loading the homes; returns a function that answers the request. */
const startLoading = () => {
  // Replaced at once, since the promise below runs its callback synchronously.
  let answer = (_homes: object[]) => {}
  mockList.mockReturnValueOnce(
    new Promise((resolve) => {
      answer = (data) => resolve({ success: true, data })
    }),
  )
  const done = homes.initUserHomeInfo()
  return async (...data: object[]) => {
    answer(data)
    await done
  }
}

beforeEach(() => {
  // Forgets the calls but keeps implementations and queued answers, so an answer that a test
  // leaves unused would reach the next one.
  jest.clearAllMocks()
  jest.spyOn(navigation, 'navigate').mockImplementation(() => {})
  mockPut.mockResolvedValue({ success: true })
  // `connectBleDevice` never resolves: a test that opens a page would hang if the store waited for
  // the connection.
  deviceList = {
    data: ['A', 'B', 'C'].map(device),
    sdkDeviceList: ['A', 'B', 'C'].map((sno) => ({ ...device(sno), mac: `AA${sno}`, id: `sdk${sno}` })),
    bleCapacityMap: new Map(),
    wifiCapacityMap: new Map(),
    connectBleDevice: jest.fn(() => new Promise(() => {})),
  }
  deviceGroup = { renameGroup: jest.fn(async () => ({ success: true })) }
  const quenmarSdk = {
    targets: (entry: DeviceRecord) => (entry.groupID ? ['A', 'B'].map(device) : [entry]),
  }
  homes = new HomesStore({ deviceList, deviceGroup, quenmarSdk, deviceShare: { init: jest.fn() } } as any)
})

test('an answer that comes after a newer one is ignored', async () => {
  const [early, late] = [startLoading(), startLoading()]
  // The second request has turn 2 and is used first; turn 1 is then not above the last used turn
  // and is dropped.
  await late(home(2))
  await early(home(1))
  expect(homes.data.map(({ id }) => id)).toEqual([2])
})

// The list and `current` change in one action, so the autorun fires once per load. When home 2
// disappears, `current` falls back to 1 in the same step; an empty list leaves `current` at 1,
// though no home is found for it.
test('observers never see a current home that is missing in the list', async () => {
  const seen: unknown[] = []
  autorun(() => seen.push([homes.curHome.name, homes.data.length]))
  await load(home(1), home(2))
  homes.selectHome(2)
  await load(home(1))
  await load()
  expect(seen).toEqual([
    [undefined, 0],
    ['Home 1', 2],
    ['Home 2', 2],
    ['Home 1', 1],
    [undefined, 0],
  ])
  expect(homes.current).toBe(1)
})

test.each([false, true])('an answer without a list leaves everything as it was', async (success) => {
  await load(home(1))
  // `{}` is truthy and would pass the store's own check for data, so it has to be turned down
  // before `take` filters it as a list.
  mockList.mockResolvedValueOnce({ success, data: {} })
  await homes.initUserHomeInfo()
  expect(homes.data).toHaveLength(1)
})

test('a room that comes without lists is an empty room', async () => {
  // The getters go through `devices` and `groups` without a null check, so both must have become
  // empty lists before they reach the store. No room holds device A, hence the current home's id 1
  // is returned.
  await load(home(1, [{ id: 10, devices: null }]))
  expect([homes.homeDevices, homes.homeGroups, homes.getDeviceHome(device('A'))]).toEqual([[], [], 1])
})

test('the current home’s rooms give its devices and groups; unknown devices are left out', async () => {
  const group = (id: number, ...snos: string[]) => ({ id, name: `Group ${id}`, snos })
  await load(
    home(1, [
      room(10, ['B', 'unknown'], [group(1, 'A', 'B'), group(2)]),
      room(11, ['A'], [group(3, 'unknown', 'A'), group(4, 'B')]),
    ]),
    home(2, [room(20, ['C'])]),
  )
  expect(homes.homeDevices.map(({ sno, roomId }) => [sno, roomId])).toEqual([
    ['B', 10],
    ['A', 11],
  ])
  expect(homes.homeDevices[1].roomName).toBe('Room 11')
  // Group 2 has no devices and group 3 starts with an unknown one; both are left out. Group 4
  // comes before group 1 although its room is the later one.
  expect(homes.homeGroups.map(({ groupID, roomId }) => [groupID, roomId])).toEqual([
    [4, 11],
    [1, 10],
  ])

  const [{ id, groupID }] = homes.homeGroups
  const rename = (name: string) =>
    homes.renameDevice({ device: { ...homes.homeGroups[0], id, groupID }, name })
  // No group has this name, so it is `checkName` that refuses it. The next one is refused because
  // group 1 has it, while the group being renamed is group 4.
  await rename("Mum's")
  await rename('Group 1')
  expect(deviceGroup.renameGroup).not.toHaveBeenCalled()
  // A successful rename reloads the homes without waiting; this is the answer for that request.
  answerWith()
  await rename(' Group 4 ')
  expect(deviceGroup.renameGroup).toHaveBeenCalledWith(expect.objectContaining({ name: ' Group 4 ' }))
})

test('opening a device switches to its home; an unknown device changes nothing', async () => {
  await load(home(1, [room(10, ['A'])]), home(2, [room(20, ['C', 'D'])]))
  // Home 2 lists D, but `sdkDeviceList` doesn't, and that is checked before the home is switched.
  expect(await homes.goToDevicePage(device('D'))).toEqual({
    success: false,
    error_message: 'Device Not Found',
  })
  expect(homes.current).toBe(1)
  expect(navigation.navigate).not.toHaveBeenCalled()

  await homes.goToDevicePage(device('C'), { tab: 1 })
  expect(homes.current).toBe(2)
  const params = { productKey: 'pump', deviceId: 'AACpump', did: undefined, routerParams: { tab: 1 } }
  expect(navigation.navigate).toHaveBeenCalledWith('TemplateScreen', params, 'AACpump')
})

/**
 * Rows give the Bluetooth state, the cloud state and the expected calls. The second and third rows
 * hold only if `offline` is falsy, because the store tests the cloud state for truth; `undefined`
 * leaves the device out of the map.
 */
const { offline, online, inPreparation, connecting, controllable } = CapacityState
test.each([
  [online, undefined, 1],
  [inPreparation, offline, 1],
  [connecting, offline, 1],
  [controllable, offline, 0],
  [offline, offline, 0],
  [undefined, undefined, 0],
  [online, inPreparation, 0],
])('with Bluetooth at %s and the cloud at %s, %i connections are begun', async (ble, wifi, count) => {
  if (ble !== undefined) deviceList.bleCapacityMap.set('AAApump', ble)
  if (wifi !== undefined) deviceList.wifiCapacityMap.set('AAApump', wifi)
  await homes.goToDevicePage(device('A'))
  expect(deviceList.connectBleDevice).toHaveBeenCalledTimes(count)
  expect(navigation.navigate).toHaveBeenCalled()
})

test('opening a group’s page connects its members nearby', async () => {
  // The group stands for A and B, but only B has a Bluetooth state; A counts as offline.
  deviceList.bleCapacityMap.set('AABpump', online)
  await homes.goToDevicePage({ groupID: 7, productKey: 'pump' } as never)
  expect(deviceList.connectBleDevice.mock.calls).toMatchObject([[device('B')]])
})

test('only the owner may change a home; others get a message, unless it is suppressed', async () => {
  await load(home(1, [], false))
  expect(homes.checkHomeOwner(false)).toBe(false)
  expect(Toast.info).not.toHaveBeenCalled()
  expect(await homes.deleteDevice(device('A'))).toEqual({ success: false })
  await homes.goToAddDevice({ from: 'HomeRight' })
  // One from `deleteDevice` and one from `goToAddDevice`; the check with `false` added none.
  expect(Toast.info).toHaveBeenCalledTimes(2)
  expect(navigation.navigate).not.toHaveBeenCalled()
})

test('an owner whose homes aren’t loaded yet waits for them, and gets a message if that fails', async () => {
  mockList.mockResolvedValue({ success: false })
  await homes.goToAddDevice({ from: 'HomeRight' })
  expect(homes.checkHomeOwner()).toBe(false)
  // `checkHomeOwner` starts the reload without awaiting it, so the second error message only
  // appears after this.
  await settled()
  expect(Toast.info).not.toHaveBeenCalled()
  expect(Toast.error).toHaveBeenCalledTimes(2)

  // A queued answer goes before the standing failure set above.
  answerWith(home(1))
  await homes.goToAddDevice({ from: 'HomeRight' })
  expect(navigation.navigate).toHaveBeenCalledTimes(1)
})

test('a new or joined home becomes the current one only if the list that is loaded then has it', async () => {
  await load(home(1))
  mockPut.mockResolvedValueOnce({ success: true, data: home(3) })
  answerWith(home(1), home(3))
  await homes.addNewHome({ name: 'Grandparents' })
  expect(homes.current).toBe(3)

  // The list lacks home 2, then fails to load. Home 2 turning up in a later list doesn't switch to
  // it, as the wish to enter isn't remembered.
  answerWith(home(1), home(3))
  await homes.enterHome(2)
  mockList.mockResolvedValueOnce({ success: false })
  await homes.enterHome(2)
  await load(home(1), home(2), home(3))
  expect(homes.current).toBe(3)
})

/**
 * The brightness weights add up to 1000, so a grey's brightness is its value: 200 is not above the
 * limit of 200 and gives light text. White comes second in its list but wins by population 9.
 */
const grey = (value: number, population = 1) => ({ rgb: [value, value, value], population })
test.each([
  ['mostly white', async () => [grey(0), grey(255, 9)], '#333'],
  ['not quite bright', async () => [grey(200)], '#fff'],
  ['unreadable', () => Promise.reject(new Error('No picture')), '#fff'],
])('text over a wallpaper that is %s', async (_name, read, colour) => {
  // Starts from the dark colour, since the rows that expect '#fff' would otherwise pass with the
  // initial value.
  homes.updateMainTextColor('#333')
  jest.mocked(imagePalette.read).mockImplementationOnce(read as never)
  // A refresh brings the same wallpaper again.
  for (let refresh = 0; refresh < 2; refresh++) {
    // The second load brings an equal wallpaper in new objects; the structural comparison keeps
    // the reaction still, so the picture is read once.
    await load({ ...home(1), wallpaper: 'https://example.com/wall.png' } as Partial<HomeRecord>)
    await settled()
  }
  expect(homes.mainTextColor).toBe(colour)
  expect(jest.mocked(imagePalette.read).mock.calls).toEqual([
    [expect.objectContaining({ uri: 'https://example.com/wall.png' })],
  ])
})

test('the text colour over built-in wallpapers is known without reading the pictures', async () => {
  jest.mocked(imagePalette.read).mockClear()
  const colours: string[] = []
  for (const name of ['bg_a', 'bg_d', 'bg_c']) {
    // A built-in wallpaper is recognised by the identity of its source object, so an equal copy
    // would be read as a picture.
    await load({ ...home(1), wallpaper: `default/static/${name}` } as Partial<HomeRecord>)
    await settled()
    colours.push(homes.mainTextColor)
  }
  expect(colours).toEqual(['#333', '#fff', '#fff'])
  expect(imagePalette.read).not.toHaveBeenCalled()
})
