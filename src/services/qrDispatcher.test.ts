/*
 * Runs whole scans through `scanQrCode`, with the request function, the stores, the toasts and the
 * phone's country replaced. `scanned` starts a scan, hands it a text and moves the fake clock past
 * the settling time. All toasts end up in `told`, so one comparison covers their kind, text and
 * number.
 */
import { scanQrCode } from './qrDispatcher'
import { takeScan } from './scanner'
import { ServiceManager } from './serviceManager'
import { Toast } from './toast'

const mockAsk = jest.fn()
// Jest lifts this call above the imports and lets its factory use outer variables only if their
// names begin with "mock". The arrow reads `mockAsk` at call time, when the constant exists.
jest.mock('@/services/request/aepRequest', () => ({ aepRequest: (...given: unknown[]) => mockAsk(...given) }))

const stores = {
  homes: { enterHome: jest.fn() },
  deviceList: { getDeviceList: jest.fn() },
  scenes: { query: jest.fn() },
} as any
const told = jest.fn()
const success = jest.fn()
const fail = jest.fn()

const scanned = async (text?: string) => {
  const done = scanQrCode({ stores, success, fail })
  takeScan()?.(text)
  // A successful join waits 1700 ms on the fake clock, so awaiting `done` before this step would
  // hang.
  await jest.advanceTimersByTimeAsync(2000)
  await done
}

beforeEach(() => {
  jest.useFakeTimers()
  // Clears the recorded calls but keeps implementations, so a test that reaches the request sets
  // its own answer.
  jest.clearAllMocks()
  for (const kind of ['success', 'info', 'error'] as const) {
    jest.spyOn(Toast, kind).mockImplementation((text) => told(kind, text))
  }
  jest.spyOn(ServiceManager, 'getCurrentCountry').mockResolvedValue({ countryCode: 'CN', phoneCode: '+86' })
})

test.each([
  ['the home is shown with all that stands in it', 5, 5],
  ['also when the answer doesn’t name the home', {}, 0],
])('an invitation of the own region lets in, %s', async (_what, data, homeId) => {
  mockAsk.mockResolvedValue({ success: true, data })
  // The lower-case "cn" must still match the region of "CN", and only "T1" may reach the body.
  await scanned('homeShare:T1?cn')
  expect(mockAsk).toHaveBeenCalledWith('app/smartHome/homes/member', { method: 'POST', body: 'T1' })
  expect(told.mock.calls).toEqual([['success', 'Added']])
  expect(stores.homes.enterHome).toHaveBeenCalledWith(homeId)
  expect(stores.deviceList.getDeviceList).toHaveBeenCalledWith(true)
  expect(success).toHaveBeenCalledTimes(1)
})

// A row without a code ends before any request: "US" maps to another region than "CN", and the
// link fits no kind. Without a country the region check is skipped.
test.each([
  [
    'homeShare:T1?US',
    undefined,
    'error',
    'This home belongs to another region and can’t be joined from here',
  ],
  ['homeShare:T1', 1300004, 'info', 'You have joined the home'],
  ['homeShare:T1?CN', 1300005, 'error', 'This invitation is no longer valid'],
  ['homeShare:T1?CN', 0, 'error', 'Couldn’t join the home, please try again'],
  ['https://example.com/', undefined, 'error', 'No valid QR code found, please try another one'],
])('%s, answered with %s: %s "%s"', async (text, code, kind, message) => {
  mockAsk.mockResolvedValue({ success: false, code })
  await scanned(text)
  expect(told.mock.calls).toEqual([[kind, message]])
  expect(mockAsk).toHaveBeenCalledTimes(code === undefined ? 0 : 1)
  expect(fail).toHaveBeenCalledTimes(code === undefined ? 0 : 1)
  expect(stores.homes.enterHome).not.toHaveBeenCalled()
})

test('who leaves the scanner hears nothing; a code without a text is a failure', async () => {
  await scanned()
  expect(fail).not.toHaveBeenCalled()
  // The mocks aren't cleared between the two scans, so the single `fail` belongs to the empty
  // text.
  await scanned('')
  expect(fail).toHaveBeenCalledTimes(1)
  expect(told).not.toHaveBeenCalled()
})
