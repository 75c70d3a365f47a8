/*
 * Feeds texts through `scan` as a camera would and checks which requests, messages and callbacks
 * follow. The server, `fetch`, the stores and the toasts are mocks, while the table of kinds and
 * its handlers are the real ones. `scanText` drives most tests, and `requests` and `outcome`
 * condense what the mocks recorded. Calls are cleared before each test but mocked answers are not,
 * so a test sets the answers that it depends on.
 */
import { settings } from '@/config/settings'
import { goToConfig } from '@/services/onboarding/routing'
import { ServiceManager } from '@/services/serviceManager'
import { Toast } from '@/services/toast'
import { scan } from './qrDispatcher'
import { scanCode, serveScans } from './scanner'

const mockAsk = jest.fn()
// Jest lifts this call above the imports, when `mockAsk` has no value yet. The wrapping function
// reads it only once a request is made.
jest.mock('@/services/request/aepRequest', () => ({ aepRequest: (...given: unknown[]) => mockAsk(...given) }))
jest.mock('@/services/onboarding/routing', () => ({ goToConfig: jest.fn() }))

const { makerN75, pumpR86 } = settings.products
const mockFetch = jest.fn()
globalThis.fetch = mockFetch

const stores = {
  homes: {
    current: 5,
    curHome: { owner: true },
    ensureHomeLoaded: async () => true,
    enterHome: jest.fn(),
    initUserHomeInfo: jest.fn(),
    goToDevicePage: jest.fn(),
  },
  deviceList: { getDeviceList: jest.fn() },
  deviceShare: { acceptShare: jest.fn() },
  quenmarSdk: { addProduct: jest.fn() },
  rooms: { newDevice: jest.fn() },
  scenes: { query: jest.fn() },
} as any
const toast = jest.fn()
const success = jest.fn()
const fail = jest.fn()

/**
 * The scan has to be waiting before `serveScans()` delivers the text. Time moves before `done` is
 * awaited, because fake timers stand still on their own: a joined home waits 1700 ms, which the
 * 2000 ms cover, and awaiting first would hang.
 */
const scanText = async (text?: string) => {
  const done = scan({ stores, success, fail })
  serveScans()(text)
  await jest.advanceTimersByTimeAsync(2000)
  await done
}
const requests = () => mockAsk.mock.calls.map(([path, { body }]) => [path, body])
/**
 * The messages in order, then how often `success` and `fail` ran; `[[], 0, 0]` means that nothing
 * was reported.
 */
const outcome = () => [toast.mock.calls, success.mock.calls.length, fail.mock.calls.length]

beforeEach(() => {
  jest.useFakeTimers()
  jest.clearAllMocks()
  stores.homes.curHome.owner = true
  for (const kind of ['success', 'info', 'error'] as const) {
    jest.spyOn(Toast, kind).mockImplementation((text) => toast(kind, text))
  }
  // The user's region is that of CN, so "cn" and "CN" in an invitation pass, as both sides are put
  // in upper case, while "US" is refused.
  jest.spyOn(ServiceManager, 'getCurrentCountry').mockResolvedValue({ countryCode: 'CN', phoneCode: '+86' })
})

test.each([
  ['and the home opens', 5, 5],
  ['even if the answer lacks the home’s id', {}, 0],
])('an invitation from the same region is accepted, %s', async (_what, data, homeId) => {
  mockAsk.mockResolvedValue({ success: true, data })
  // Joining needs no ownership of the current home, so this must not stop it.
  stores.homes.curHome.owner = false
  await scanText('homeShare:T1?cn')
  // The token goes out bare: "homeShare:T1?cn" loses its country at the "?" and then its prefix.
  expect(requests()).toEqual([['app/smartHome/homes/member', 'T1']])
  expect(outcome()).toEqual([[['success', 'Added']], 1, 0])
  expect(stores.homes.enterHome).toHaveBeenCalledWith(homeId)
  expect(stores.deviceList.getDeviceList).toHaveBeenCalledWith(true)
})

const BIND = 'app/smartHome/v2/homes/5/addDeviceByQrCode'
const DEVICE = 'https://example.com/?deviceId=ABC'

// The first text fits two kinds, "==" and "homeShare:". The "==" row stands higher in the table,
// so the text is bound whole and no home is joined. The second keeps only what follows
// "?deviceId=", with "sno#" put in front.
test.each([
  ['homeShare:T1==', 'homeShare:T1=='],
  [DEVICE, 'sno#ABC'],
])('%s binds "%s"', async (text, content) => {
  mockAsk.mockResolvedValue({ success: true })
  await scanText(text)
  expect(requests()).toEqual([[BIND, content]])
  expect(outcome()).toEqual([[['success', 'Device added']], 1, 0])
})

const NOT_READ = ['error', 'No valid QR code found, please try another one']

// An undefined code marks the texts that are turned down before any request; those show a message
// but don't call `fail`. With a code, one request is made and `fail` runs once. "homeShare:T1"
// names no country, so the comparison of regions is skipped and the server decides.
test.each([
  [
    'homeShare:T1?US',
    undefined,
    ['error', 'This home belongs to another region and can’t be joined from here'],
  ],
  ['homeShare:T1', 1300004, ['info', 'You have joined the home']],
  ['homeShare:T1?CN', 1300005, ['error', 'This invitation is no longer valid']],
  ['homeShare:T1?CN', 0, ['error', 'Couldn’t join the home, please try again']],
  [DEVICE, 2000045, ['error', 'This device belongs to another account']],
  [DEVICE, 2000046, ['error', 'This device can’t be added by QR code. Please add it by hand.']],
  [DEVICE, 0, ['error', 'Couldn’t link the device']],
  ['https://example.com/', undefined, NOT_READ],
])('%s, answered with %s: %j', async (text, code, message) => {
  mockAsk.mockResolvedValue({ success: false, code })
  await scanText(text)
  expect(outcome()).toEqual([[message], 0, code === undefined ? 0 : 1])
  expect(mockAsk).toHaveBeenCalledTimes(code === undefined ? 0 : 1)
})

test('a product’s setup starts after the calling page has closed', async () => {
  // Checked inside the callback, since afterwards the order of the two calls could no longer be
  // told.
  success.mockImplementationOnce(() => expect(goToConfig).not.toHaveBeenCalled())
  await scanText(`https://example.com/?type=config&pk=${makerN75.productKey}`)
  // The "TAVEMI:" row isn't limited to owners, so the second product must start here too.
  stores.homes.curHome.owner = false
  await scanText(`002TAVEMI:${pumpR86.productKey}`)
  const started = jest.mocked(goToConfig).mock.calls.map(([{ item }]) => item.productKey)
  expect(started).toEqual([makerN75.productKey, pumpR86.productKey])
  expect(outcome()).toEqual([[], 2, 0])

  // Only `success` needs clearing: the expectation above has shown that `toast` and `fail` had no
  // calls.
  success.mockClear()
  await scanText('TAVEMI:unknown')
  expect(outcome()).toEqual([[NOT_READ], 0, 1])
})

const page = (appId: string) => `${settings.servers.cn.aepInfo}app/${appId}/shareDevice/index.html`
const { androidAppID, iosAppID } = settings.quenmar

// The address must open the text, so "see " in front spoils it. Of two `shareId` parameters the
// last counts, and its value ends at the next "=", which turns "a=b" into "a". An empty or absent
// id makes the text an unreadable code.
test.each([
  [`${page(androidAppID)}?from=x&shareId=42`, '42'],
  [`${page(iosAppID)}?shareId=1&shareId=a=b`, 'a'],
  [`${page(iosAppID)}?shareId=`, undefined],
  [page(iosAppID), undefined],
  [`see ${page(iosAppID)}?shareId=42`, undefined],
])('%s shares %s', async (text, shareId) => {
  stores.deviceShare.acceptShare.mockResolvedValue({ success: true })
  await scanText(text)
  expect(stores.deviceShare.acceptShare.mock.calls).toEqual(shareId ? [[shareId]] : [])
  expect(outcome()).toEqual(shareId ? [[], 1, 0] : [[NOT_READ], 0, 0])
})

describe('a virtual appliance', () => {
  // The last part holds "/" and a space to show that it is encoded in the request's path: "../T 1"
  // becomes "..%2FT%201" and stays one segment.
  const TEXT = 'SSBT://PK,DID,a4c138000001,,../T 1'
  // `product_config` is JSON inside a string, so "{" below stands for an answer that can't be
  // parsed.
  const entry = (app_id: string, product_config = '{"productKey":"PK"}') => ({ app_id, product_config })
  const answer = (status: number, body: unknown) =>
    mockFetch.mockResolvedValue({ ok: status === 200, status, json: async () => body })

  test('adds its product and opens its panel', async () => {
    answer(200, { data: [entry(androidAppID), entry(iosAppID)] })
    stores.rooms.newDevice.mockResolvedValue({ success: true })
    await scanText(TEXT)
    await jest.advanceTimersByTimeAsync(2000)
    expect(mockFetch.mock.calls[0][0]).toMatch(
      /\/v1\/products\/configs\/token\/\.\.%2FT%201\?platform=android$/,
    )
    expect(stores.quenmarSdk.addProduct).toHaveBeenCalledWith({ productKey: 'PK' })
    // The MAC was scanned in lower case and is passed on in upper case.
    const device = { mac: 'A4C138000001', productKey: 'PK', did: 'DID' }
    expect(stores.rooms.newDevice).toHaveBeenCalledWith({ device: { ...device, name: 'Dev' } })
    expect(stores.homes.goToDevicePage).toHaveBeenCalledWith(device, {})
    expect(toast.mock.calls).toEqual([['success', 'Device added']])
  })

  // A configuration for another product key gets the same message as one that can't be parsed.
  // None of these failures calls `fail`; the message is all that the user gets.
  test.each([
    [400, {}, 'This code has expired, please create a new one'],
    [500, {}, 'Couldn’t read the code, please try again'],
    [200, { data: [entry(iosAppID, '{')] }, 'Couldn’t read the code, please try again'],
    [
      200,
      { data: [entry(iosAppID, '{"productKey":"another"}')] },
      'Couldn’t read the code, please try again',
    ],
    [200, { data: [] }, 'This product isn’t linked to an app yet. Please link it on the platform first.'],
    [200, { data: [entry('other')] }, 'This product belongs to another app, please scan the code there'],
  ])('answered with %s %j: "%s"', async (status, body, message) => {
    answer(status, body)
    await scanText(TEXT)
    expect(outcome()).toEqual([[['error', message]], 0, 0])
    expect(stores.quenmarSdk.addProduct).not.toHaveBeenCalled()
  })
})

test('only the owner may add something to the current home', async () => {
  stores.homes.curHome.owner = false
  for (const text of [
    'A==',
    DEVICE,
    `?type=config&pk=${makerN75.productKey}`,
    `${page(iosAppID)}?shareId=1`,
  ]) {
    // Cleared for each text, so that every one has to raise its own message, whereas `fail` is
    // left to add up to 4.
    toast.mockClear()
    await scanText(text)
    expect(toast).toHaveBeenCalledWith('error', expect.stringMatching(/^You are not the administrator/))
  }
  expect(
    [mockAsk, goToConfig, stores.deviceShare.acceptShare, success].flatMap((one) => one.mock.calls),
  ).toEqual([])
  expect(fail).toHaveBeenCalledTimes(4)
})

// Undefined means that the scanner was closed, and an empty string that a code was read but held
// nothing. Only the latter reaches `fail`.
test('closing the scanner calls no callback; a code without text is a failure', async () => {
  await scanText()
  expect(outcome()).toEqual([[], 0, 0])
  await scanText('')
  expect(outcome()).toEqual([[], 0, 1])
})

// A second `scanCode` ends the first with undefined, even though the scanner opened in between.
// The first code settles the waiting caller, hence true, and the next finds nobody waiting, hence
// false.
test('the open scanner answers the latest caller, with the first code that it reads', async () => {
  const first = scanCode()
  const read = serveScans()
  const second = scanCode()
  expect(await first).toBeUndefined()
  expect([read('one'), read('two')]).toEqual([true, false])
  expect(await second).toBe('one')
  const third = scanCode()
  const next = serveScans()
  // `read` belongs to the earlier scanner, so its closing must not end the scan that `next`
  // serves.
  read()
  next('three')
  expect(await third).toBe('three')
})
