/*
 * Checks the body that `editDeviceName` sends when the caller gives no remark; the mock drops the
 * path and passes on only method and body.
 */
import { editDeviceName } from './device'

const mockRequest = jest.fn()
jest.mock('../request/aepRequest', () => ({
  aepRequest: async (_path: string, { method, body }: any) => mockRequest(method, body),
}))

const pump = { mac: 'FF99', productKey: 'pump', sno: '9' }

test.each([
  ['a device on the cloud’s list', [{ ...pump, mac: 'ff99', name: 'Old' }], ''],
  ['a device that is set up again', [], undefined],
])('a new name keeps the remark of %s', async (_name, data, remark) => {
  mockRequest.mockImplementation(() => ({ success: true, code: 200, data }))
  await editDeviceName(pump, { name: 'New' })
  // Only the last request counts, and further body fields are allowed.
  expect(mockRequest).toHaveBeenLastCalledWith(
    'PUT',
    expect.objectContaining({ ...pump, name: 'New', remark }),
  )
})
