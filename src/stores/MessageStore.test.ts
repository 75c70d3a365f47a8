import { globals } from '@/config/globals'
import { showRefusal } from '@/services/toast'
import { MessageStore } from './MessageStore'

const mockRequest = jest.fn()
jest.mock('@/services/request/aepRequest', () => ({
  aepRequest: (path: string, { method, body }: any) => mockRequest(method, path, body),
}))

jest.mock('@/services/toast', () => ({ showRefusal: jest.fn() }))

/** UTC offset of the machine that runs the tests, in hours. */
const zone = new Date().getTimezoneOffset() / -60
const SETTING = { alarmMsg: true, deviceMsg: true, errorMsg: true, linkMsg: true, zone, beginHour: 22 }
const notice = { id: 1, read: false, noticeType: 1, ctime: '2027-01-01 08:00:00' }
let server: Record<string, unknown>
let messages: MessageStore

beforeEach(() => {
  jest.useFakeTimers()
  jest.clearAllMocks()
  globals.token = 'token'
  server = { 'GET app/user/notices': [notice], 'GET app/user/notices/setting': SETTING }
  mockRequest.mockImplementation(async (method, path) => ({
    success: true,
    data: server[`${method} ${path}`],
  }))
  messages = new MessageStore({
    scenes: { manualData: [{ id: 5 }], autoData: [] },
    deviceList: { data: [{ mac: 'aa', productKey: 'key' }] },
  } as any)
})
afterEach(() => jest.useRealTimers())

test.each([
  ['of a known device', { mac: 'AA', pk: 'key' }, true],
  ['that was read', { mac: 'AA', pk: 'key', read: true }, false],
  ['of a device that is gone', { mac: 'BB', pk: 'key' }, false],
  ['that waits for an answer', { mac: 'BB', pk: 'key', noticeType: 4, handle: 1 }, true],
  ['of a known scene', { sceneId: 5 }, true],
  ['of a scene that is gone', { sceneId: 6, noticeType: 4, handle: 1 }, false],
])('a notice %s', async (_name, fields, unread) => {
  server['GET app/user/notices'] = [{ ...notice, ...fields }]
  await messages.getMessages()
  expect(messages.haveUnreadMessage).toBe(unread)
})

test('notices are polled only while somebody is logged in', async () => {
  await jest.advanceTimersByTimeAsync(4000)
  expect(messages.data[0].ctime.hour()).toBe(8)
  globals.token = undefined
  mockRequest.mockClear()
  await jest.advanceTimersByTimeAsync(8000)
  expect(mockRequest).not.toHaveBeenCalled()
})

test('an answer with nothing new leaves the list as it is', async () => {
  await messages.getMessages()
  const { data } = messages
  await messages.getMessages()
  expect(messages.data).toBe(data)
  server['GET app/user/notices'] = [{ ...notice, read: true }]
  await messages.getMessages()
  expect(messages.data).not.toBe(data)
})

const saved = () => mockRequest.mock.calls.filter(([method]) => method === 'PUT').map(([, , body]) => body)

test('changes in quick succession are saved together, and an answer that comes meanwhile doesn’t undo them', async () => {
  await messages.getSetting()
  const late = messages.getSetting()
  messages.changeNotifiSwitch(false)
  await late
  expect(messages.notifiSwitch).toBe(false)
  await jest.advanceTimersByTimeAsync(300)
  messages.updateSetting({ beginHour: 21 })
  await jest.advanceTimersByTimeAsync(499)
  expect(saved()).toEqual([])
  await jest.advanceTimersByTimeAsync(1)
  const off = { alarmMsg: false, deviceMsg: false, errorMsg: false, linkMsg: false }
  expect(saved()).toEqual([{ ...SETTING, ...off, beginHour: 21, zone: expect.any(Number) }])

  // Once they are saved, changes from another phone apply again.
  await messages.getSetting()
  expect(messages.notifiSwitch).toBe(true)
})

test('an answer from before a change was saved doesn’t undo it', async () => {
  let answer = (_result: object) => {}
  mockRequest.mockReturnValueOnce(new Promise((resolve) => (answer = resolve)))
  const loading = messages.getSetting()
  messages.updateSetting({ beginHour: 21 })
  await jest.advanceTimersByTimeAsync(500)
  server['GET app/user/notices/setting'] = saved()[0]
  answer({ success: true, data: SETTING })
  await loading
  expect(messages.setting).toMatchObject({ beginHour: 21 })
})

test('a change made before the setting is loaded is saved with all the rest', async () => {
  messages.updateSetting({ beginHour: 21 })
  await jest.advanceTimersByTimeAsync(500)
  expect(saved()).toEqual([{ ...SETTING, beginHour: 21, zone: expect.any(Number) }])
})

test.each(['GET', 'PUT'])(
  'a change that can’t be saved, as %s fails, is undone with a message',
  async (failing) => {
    if (failing === 'PUT') await messages.getSetting()
    const before = messages.setting
    const answer = mockRequest.getMockImplementation()!
    mockRequest.mockImplementation(async (method, path) =>
      method === failing ? { success: false } : answer(method, path),
    )
    messages.updateSetting({ beginHour: 21 })
    await jest.advanceTimersByTimeAsync(500)
    expect(saved()).toHaveLength(failing === 'PUT' ? 1 : 0)
    expect(messages.setting).toEqual(before)
    expect(jest.mocked(showRefusal)).toHaveBeenCalledWith({ success: false }, 'EDIT_FAILURE_PLEASE_RETRY')
  },
)

test('changes are saved one after the other', async () => {
  await messages.getSetting()
  let answer = (_result: object) => {}
  const usual = mockRequest.getMockImplementation()!
  mockRequest.mockImplementation((method, path) =>
    method === 'PUT' ? new Promise((resolve) => (answer = resolve)) : usual(method, path),
  )
  messages.updateSetting({ beginHour: 21 })
  await jest.advanceTimersByTimeAsync(500)
  messages.updateSetting({ beginHour: 20 })
  await jest.advanceTimersByTimeAsync(1000)
  expect(saved()).toHaveLength(1)
  answer({ success: false })
  await jest.advanceTimersByTimeAsync(500)
  expect(saved().at(-1)).toMatchObject({ beginHour: 20 })
  answer({ success: true })
})

test('a change of the former account is not saved for the next one', async () => {
  messages.changeNotifiSwitch(false)
  messages.resetAccount()
  await jest.advanceTimersByTimeAsync(1000)
  expect(saved()).toEqual([])
})

test.each([
  ['none', null, 1],
  ['another one', zone - 3, 0],
])(
  'the phone’s time zone is saved by itself only if the server has none: it has %s',
  async (_, known, times) => {
    server['GET app/user/notices/setting'] = { ...SETTING, zone: known }
    await messages.getSetting()
    expect(saved()).toHaveLength(times)
  },
)
