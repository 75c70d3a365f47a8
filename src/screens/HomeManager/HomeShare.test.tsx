/*
 * Drives the invitation page with fake timers and mocked store calls. The first test follows a
 * code from the choice of its time limit through failure, retry and renewal to the closing of the
 * page; the second checks that polling never overlaps and ends with the page. Each step sets the
 * next answer, advances the clock and then looks at the calls made so far.
 */
import { act, fireEvent, render, screen } from '@testing-library/react'
import { getHomeShareConfigLimit } from '@/config/templateAccess'
import { ServiceManager } from '@/services/serviceManager'
import { Toast } from '@/services/toast'
import { StoresContext } from '@/stores/context'
import HomeShare from './HomeShare'

/**
 * Jest lifts the jest.mock calls above the other code and lets their factories use outer variables
 * only if the name starts with "mock".
 */
const mockLeave = jest.fn()
jest.mock('@/components/hooks/useLeave', () => ({ useLeave: () => mockLeave }))
// Replaces the focus hook by a plain effect, as the page is rendered without a navigator. React is
// required inside because the factory can't use the file's imports.
jest.mock('@react-navigation/native', () => ({
  useFocusEffect: (effect: () => void) => require('react').useEffect(effect, [effect]),
}))
jest.mock('@/config/templateAccess', () => ({
  ...jest.requireActual('@/config/templateAccess'),
  getHomeShareConfigLimit: jest.fn(),
}))
// Prints the code's content as text, so a test can find it on the page.
jest.mock('@/components/pictures/QrCode', () => ({ QrCode: ({ text }: { text: string }) => text }))
jest.mock('@/services/toast')

const shareHome = jest.fn()
const checkHomeShareToken = jest.fn()
/**
 * Gives the limit of each request in order, so one comparison checks both their number and their
 * values.
 */
const requestedLimits = () => shareHome.mock.calls.map(([{ removeTimeLimit }]) => removeTimeLimit)
/**
 * The async timer call also lets promise callbacks run between timers, and act applies the
 * resulting state updates.
 */
const pass = (time: number) => act(() => jest.advanceTimersByTimeAsync(time))
const open = async () => {
  const stores = { homes: { shareHome, checkHomeShareToken } } as any
  const page = render(
    <StoresContext.Provider value={stores}>
      <HomeShare route={{ key: '', name: '', params: { id: 7 } }} navigation={{} as any} />
    </StoresContext.Provider>,
  )
  await pass(500)
  return page
}

beforeEach(() => {
  jest.useFakeTimers()
  // Also drops the answers set by an earlier test, so it must come before the spy below. The
  // config mock then returns undefined, and the page opens without the dialog unless a test says
  // otherwise.
  jest.resetAllMocks()
  jest.spyOn(ServiceManager, 'getCurrentCountry').mockResolvedValue({ countryCode: 'CN', phoneCode: '+86' })
})
afterEach(() => jest.useRealTimers())

test('each new code has the chosen time limit, and the page closes once somebody has joined', async () => {
  jest.mocked(getHomeShareConfigLimit).mockReturnValue(true)
  // The one-time answer is used up first: request one fails, and all later ones succeed.
  shareHome.mockResolvedValueOnce({ success: false }).mockResolvedValue({ success: true, data: 'token' })
  await open()
  // Nothing may be requested while the user is still choosing a limit.
  expect(requestedLimits()).toEqual([])
  fireEvent.click(screen.getByText('12 h'))
  fireEvent.click(screen.getByText('Confirm'))
  await pass(500)
  fireEvent.click(screen.getByText('Loading failed, please try again'))
  await pass(500)
  expect(screen.getByText('homeShare:token?CN')).toBeTruthy()

  checkHomeShareToken.mockResolvedValueOnce({ success: true, data: 'invalid' })
  await pass(3000)
  // Three requests with the same limit: the failed one, the retry, and the renewal after the check
  // answered "invalid".
  expect(requestedLimits()).toEqual([12, 12, 12])
  checkHomeShareToken.mockResolvedValue({ success: true, data: 'scanned' })
  await pass(4000)
  expect(Toast.success).toHaveBeenCalledWith('Member added')
  expect(mockLeave).toHaveBeenCalledTimes(1)
  await pass(60_000)
  // One check said "invalid" and one "scanned". A further minute adds none, so polling has ended.
  expect(checkHomeShareToken).toHaveBeenCalledTimes(2)
})

test('one check at a time, and none after the page has closed', async () => {
  shareHome.mockResolvedValue({ success: true, data: 'token' })
  let answer = (_: object) => {}
  checkHomeShareToken.mockImplementation(() => new Promise((resolve) => (answer = resolve)))
  const { unmount } = await open()
  expect(requestedLimits()).toEqual([-1])
  await pass(20_000)
  // Twenty seconds pass with the first check unanswered, and no second one is sent.
  expect(checkHomeShareToken).toHaveBeenCalledTimes(1)
  answer({ success: false })
  await pass(3000)
  // A failed check doesn't end the polling, as the next one follows within three seconds.
  expect(checkHomeShareToken).toHaveBeenCalledTimes(2)
  unmount()
  answer({ success: true, data: 'invalid' })
  await pass(20_000)
  // The late "invalid" answer would call for a new code on an open page, but after unmounting it
  // leads to neither a code nor a check.
  expect([checkHomeShareToken.mock.calls.length, requestedLimits()]).toEqual([2, [-1]])
})
