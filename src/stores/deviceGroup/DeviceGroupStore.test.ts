/*
 * Runs `DeviceGroupStore` together with the code that finds a mesh id, faking the request function
 * below them and the gateway call. The fake server keeps its groups in `groups` and adds each
 * saved one, so later requests see earlier results; `saved` records the bodies of everything but
 * GET. Tests set `groups` and `answer` before they act.
 */
import { addMeshGroup } from '@/services/sdk/deviceManager'
import { Toast } from '@/services/toast'
import { DeviceGroupStore } from './DeviceGroupStore'

const mockRequest = jest.fn()
// Jest moves `jest.mock` above the imports, so the factory can run before `mockRequest` is
// initialised. The arrow function reads it only when a request is made.
jest.mock('@/services/request/aepRequest', () => ({
  aepRequest: (_path: string, { method, body }: any) => mockRequest(method, body),
}))
jest.mock('@/services/sdk/deviceManager', () => ({ addMeshGroup: jest.fn() }))
jest.mock('@/services/toast')
jest.mock('@/config/i18n/translate', () => ({ translate: (key: string) => key }))

/**
 * Without `rootDeviceId` there is no `meshID` either, so the store treats the lamp as one without
 * a gateway.
 */
const lamp = (sno: string, rootDeviceId?: string) => ({
  sno,
  mac: sno,
  productKey: 'lamp',
  rootDeviceId,
  meshID: rootDeviceId && '01',
})
const taken = (multicastId: string, gwDid = 'gw') => ({ id: 1, multicastId, gwDid, snos: [] })
const group = { roomId: 10, snos: ['A', 'B', 'C'], name: 'Lamps' }

/** The server's groups, the groups that were sent to it, and its answer. */
let groups: object[] | undefined
let saved: any[]
let answer: object
let store: DeviceGroupStore

beforeEach(() => {
  jest.clearAllMocks()
  jest.mocked(addMeshGroup).mockResolvedValue({ success: true })
  groups = []
  saved = []
  answer = { success: true, code: 200 }
  mockRequest.mockImplementation(async (method, body) => {
    if (method === 'GET')
      return { success: Boolean(groups), data: [{ id: 1, rooms: [{ id: 1 }, { id: 2, groups }] }] }
    saved.push(body)
    // Makes the new group's mesh id count as taken for the next one; the test with two groups at
    // once depends on it.
    groups = [...(groups ?? []), { ...body, id: 1 }]
    return answer
  })
  const data = [lamp('A', 'gw'), lamp('B', 'gw2'), lamp('C', 'gw'), lamp('W')]
  store = new DeviceGroupStore({
    deviceList: { data, getSdkId: ({ sno }: { sno: string }) => `sdk${sno}` },
  } as any)
})

test('devices without a gateway need no mesh group', async () => {
  await store.addGroup({ ...group, snos: ['W'] })
  expect(saved).toEqual([{ snos: ['W'], name: 'Lamps', gwDid: '', multicastId: '' }])
  expect(addMeshGroup).not.toHaveBeenCalled()
})

test('the first gateway gets a mesh group with the lowest free id and its own members', async () => {
  // On `gw` 8001 and 8003 are taken; 8002 belongs to `gw2` and is free here. Lamp B is under
  // `gw2`, so it is saved as a member but not sent to `gw`.
  groups = [taken('8001'), taken('8003'), taken('8002', 'gw2')]
  await store.addGroup(group)
  expect(saved).toEqual([{ snos: group.snos, name: 'Lamps', gwDid: 'gw', multicastId: '8002' }])
  const [{ groupID, meshDevices }] = jest.mocked(addMeshGroup).mock.calls[0]
  expect([groupID, meshDevices.map(({ id }) => id)]).toEqual([0x8002, ['sdkA', 'sdkC']])
})

test('two groups made at once get two ids', async () => {
  // The second one looks for an id after the first was saved; otherwise both would find 8001 free.
  await Promise.all([store.addGroup(group), store.addGroup({ ...group, name: 'More' })])
  expect(saved.map(({ multicastId }) => multicastId)).toEqual(['8001', '8002'])
})

// 30 ids from 0x8001 on reach 0x801E, the last one that is tried.
test.each([
  ['all ids are taken', () => Array.from({ length: 30 }, (_, i) => taken((0x8001 + i).toString(16)))],
  ['the homes can’t be loaded', () => undefined],
])('no group is made when %s', async (_name, serverGroups) => {
  groups = serverGroups()
  expect(await store.addGroup(group)).toMatchObject({ success: false })
  expect(Toast.error).toHaveBeenCalledWith('CREATE_FAILED')
  expect([jest.mocked(addMeshGroup).mock.calls, saved]).toEqual([[], []])
})

test('nothing is sent to the server if the gateway refuses', async () => {
  jest.mocked(addMeshGroup).mockResolvedValue({ success: false, error: 7 })
  expect(await store.addGroup(group)).toMatchObject({ success: false, error: 7 })
  const edited = { ...group, id: 1, multicastId: '8001', gwDid: 'gw' }
  expect(await store.editGroup(edited, {})).toMatchObject({ success: false, error: 7 })
  expect(saved).toEqual([])
})

test.each([
  [1300012, 'GROUP_NAMES_ALREADY_EXIST'],
  [500, 'RENAME_FAILURE'],
])('a refused name (%i) is explained', async (code, text) => {
  groups = [{ ...taken('8001'), name: 'Lamps', snos: group.snos }]
  answer = { success: false, code }
  await store.renameGroup({
    group: { ...group, id: 1, multicastId: '8001', gwDid: 'gw' } as any,
    name: 'New',
  })
  expect(Toast.info).toHaveBeenCalledWith(text)
  // The members go along unchanged, but no gateway or mesh id, since `renameGroup` passes none.
  expect(saved).toEqual([{ id: 1, name: 'New', snos: group.snos }])
})
