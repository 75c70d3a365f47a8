/*
 * Calls the home, room and group requests one by one and compares the method, path and body that
 * reach the mocked `aepRequest`.
 */
import * as api from './homes'

const mockRequest = jest.fn()
// Jest lifts this call above the imports and the constants, so `mockRequest` may be read only
// inside the inner function, which runs later. The factory may refer to it because its name begins
// with "mock".
jest.mock('../request/aepRequest', () => ({
  aepRequest: (path: string, { method, body }: any) =>
    mockRequest(`${method} ${path.replace('app/smartHome/', '')}`, body),
}))

const group = { id: 4, name: 'New', snos: [] }
const room = { devices: ['A'], groupIds: [] }

test.each<[string, () => Promise<unknown>, unknown]>([
  ['DELETE homes/1/quit', () => api.quitHome(1), 0],
  ['DELETE homes/1/members/2', () => api.deleteMember({ homeId: 1, id: 2 }), 0],
  ['POST homes/1/token/check', () => api.checkHomeShareToken({ homeId: 1, content: 'T' }), 'T'],
  ['POST homes/1/members/2/remark', () => api.remarkMember({ homeId: 1, id: 2, content: 'Dad' }), 'Dad'],
  ['PUT homes/1', () => api.editHome({ homeId: 1, name: 'New' }), { name: 'New' }],
  [
    'POST homes/sendInviteAddHomeNotice?homeId=1&&account=%2B86%20138',
    () => api.sendInviteAddHomeNotice({ homeId: 1, account: '+86 138' }),
    {},
  ],
  ['POST homes/1/rooms', () => api.addRoom({ homeId: 1, ...room }), { homeId: 1, ...room }],
  ['PUT homes/rooms/3', () => api.editRoom({ roomId: 3, ...room }), room],
  ['PUT rooms/3/group/4', () => api.editGroup({ roomId: 3, ...group }), group],
  ['PUT group/4/to_room/3', () => api.editGroupRoom({ roomId: 3, id: 4 }), undefined],
])('%s', async (line, call, body) => {
  await call()
  // The mock isn't cleared between rows, so the latest call is the one that counts.
  expect(mockRequest).toHaveBeenLastCalledWith(line, body)
})
