/*
 * Runs one scenario through both notice switches, the account's and an appliance's. The request
 * layer is a mock that passes on only method and body, so the test can tell the reading GET from
 * the request that saves.
 */
import { switchAlarmWays } from './deviceNotices'
import { updateUserMessageSetting } from './messages'

const mockRequest = jest.fn()
// The arrow function looks up `mockRequest` only when a request is made. Jest lifts this call
// above the imports, when the constant has no value yet.
jest.mock('@/services/request/aepRequest', () => ({
  aepRequest: (_path: string, { method, body }: any) => mockRequest(method, body),
}))

const device = { mac: 'AA', productKey: 'key' }

test.each([
  ['of the account', () => updateUserMessageSetting({ smsNotice: true })],
  ['of an appliance', () => switchAlarmWays(device, { smsNotice: true })],
])(
  'the notices %s can be switched before the server has a setting for them, but not when it can’t say',
  async (_name, change) => {
    const saved = () => mockRequest.mock.calls.filter(([method]) => method !== 'GET')
    mockRequest.mockReset().mockResolvedValue({ success: false, code: 0 })
    await change()
    expect(saved()).toEqual([])
    // Success with null data, unlike the failure before it, means that nothing is stored yet, so
    // the change alone is saved, and just once.
    mockRequest.mockResolvedValue({ success: true, code: 200, data: null })
    expect(await change()).toMatchObject({ success: true, data: { smsNotice: true } })
    expect(saved()).toEqual([[expect.any(String), { smsNotice: true }]])
  },
)
