import { editDeviceName } from './device'

const mockRequest = jest.fn()
jest.mock('../request/aepRequest', () => ({
  aepRequest: async (_path: string, { method, body }: any) => mockRequest(method, body),
}))

const pump = { mac: 'FF99', productKey: 'pump', sno: '9' }

test.each([
  ['one that the cloud lists has none', [{ ...pump, mac: 'ff99', name: 'Old' }], ''],
  ['what was set up again may have had one before', [], undefined],
])('a new name leaves the remark alone: %s', async (_name, data, remark) => {
  mockRequest.mockImplementation(() => ({ success: true, code: 200, data }))
  await editDeviceName(pump, { name: 'New' })
  expect(mockRequest).toHaveBeenLastCalledWith(
    'PUT',
    expect.objectContaining({ ...pump, name: 'New', remark }),
  )
})
