/*
 * Tests the share form through its rendered fields, then the reading and saving of share records
 * without a screen. The first test is one sequence on a fake clock: each step builds on the time
 * and the choices left by the one before, so the order matters.
 */
import { act, fireEvent, render, screen } from '@testing-library/react'
import { settings } from '@/config/settings'
import { normalizeShareUser } from '@/services/rest/deviceShare'
import { StoresContext } from '@/stores/context'
import DeviceSharePattern from './DeviceSharePattern'
import { endOf, settingsOf } from './shareSettings'

jest.mock('@/services/toast', () => ({
  ...jest.createMockFromModule<object>('@/services/toast'),
  // An automatic mock would return undefined and lose the answer of the request, so this one hands
  // the work back.
  whileLoading: (work: unknown) => work,
}))
// Stands in as plain text, so that the test can read the content with `getByText`.
jest.mock('@/components/layers/ShareAlert', () => ({
  ShareAlert: ({ visible, content }: { visible: boolean; content: string }) => visible && content,
}))

const HOUR = 3600_000
const LONG_TIME_TEXT = '2099-01-01 23:59:59'

// Months count from 0, so this is 31 January 2026, 09:00 local time. February has no 31st, which
// puts the one-month choice to the test.
beforeEach(() => jest.useFakeTimers({ now: new Date(2026, 0, 31, 9) }))
afterEach(() => jest.useRealTimers())

test('a share is sent with the chosen settings, and the code isn’t expired from the start', async () => {
  const createDeviceShareRecord = jest.fn().mockResolvedValue({ success: true, data: 'abc' })
  const stores = {
    deviceShare: {
      createDeviceShareRecord,
      selectedDevices: [{ mac: 'AA', productKey: settings.products.makerN64.productKey }],
    },
    userState: { userInfo: { mobile: '+861' }, getUserInfo: jest.fn() },
    language: { key: 'en' },
  } as any
  render(
    <StoresContext.Provider value={stores}>
      <DeviceSharePattern route={{ key: '', name: '' }} navigation={{} as any} />
    </StoresContext.Provider>,
  )
  // The async `act` lets the pending promises settle before the mock is read. The result is the
  // last request made, or undefined if there was none yet.
  const share = async (people: string) => {
    fireEvent.change(screen.getByTestId('PEOPLE'), { target: { value: people } })
    await act(async () => fireEvent.click(screen.getByTestId('SHARE')))
    return createDeviceShareRecord.mock.lastCall?.[0]
  }
  // 0 people sends nothing, while an empty field counts as 1.
  expect(await share('0')).toBeUndefined()
  expect(await share('')).toMatchObject({ numberLimit: '1' })
  expect(await share('3')).toEqual({
    numberLimit: '3',
    expiryTime: '2026-02-01 09:00:00',
    deviceExpiredTime: LONG_TIME_TEXT,
    deviceRoleType: 1,
  })
  expect(screen.getByText(/\?a=ds&code=abc&p=4$/)).toBeTruthy()

  // At 10:00 the expiry is still 09:00 the next day, so an hour's wait alone doesn't move it.
  await act(() => jest.advanceTimersByTimeAsync(HOUR))
  fireEvent.click(screen.getByTestId('UNTIL_DATE'))
  expect(await share('1')).toMatchObject({
    expiryTime: '2026-02-01 09:00:00',
    deviceExpiredTime: '2026-02-28 23:59:59',
  })
  // It is now 1 February, 10:00, an hour past the old expiry, so a new one is set 24 hours ahead.
  await act(() => jest.advanceTimersByTimeAsync(24 * HOUR))
  expect(await share('1')).toMatchObject({ expiryTime: '2026-02-02 10:00:00' })
})

// The first row shows the defaults: role 2 and the long date. In the second, an empty
// `singleDeviceShareId` gives undefined and `id` isn't used in its place; in the third, `shareId`
// stays a string.
test.each([
  [{ id: 7 }, [7, 2, LONG_TIME_TEXT, '']],
  [{ singleDeviceShareId: '', id: 7, roleType: '1', expiresTime: '' }, [undefined, 1, LONG_TIME_TEXT, '']],
  [{ shareId: '8', expiresTime: '2026-03-04 23:59:59', remark: 'A' }, ['8', 2, '2026-03-04 23:59:59', 'A']],
])('the share %o keeps its settings when it is read and saved', (given, expected) => {
  const user = normalizeShareUser({ userId: 1, ...given })!
  const { singleDeviceShareId, roleType, expiresTime, remark } = user
  expect([singleDeviceShareId, roleType, expiresTime, remark]).toEqual(expected)
  // The way back: the form holds the role as text, and `endOf` must give exactly the time that was
  // read.
  const settings = settingsOf(user)
  expect([settings.roleType, endOf(settings)]).toEqual([String(roleType), expiresTime])
})
