/*
 * Tests the hook and its link together, with the carrier's manager mocked. A press calls
 * `alertLogin`, which receives the hook's result handler, and `end` calls that handler with a
 * chosen code. The other tests enter through the handlers that the hook registers as `loginModal`.
 * The clock is fake, as retries and automatic opening wait for 500 ms.
 */
import { act, fireEvent, render } from '@testing-library/react'
import { globals } from '@/config/globals'
import { keyValue } from '@/platform/keyValue'
import { OneKeyLoginManager } from '@/services/account/OneKeyLoginManager'
import { navigation } from '@/services/navigation'
import { Toast } from '@/services/toast'
import { StoresContext } from '@/stores/context'
import { OneKeyLink, useOneKeyLogin } from './oneKeyLogin'

jest.mock('@/services/account/OneKeyLoginManager', () => ({
  OneKeyLoginManager: {
    support: true,
    init: jest.fn(),
    checkLoginEnable: jest.fn(),
    alertLogin: jest.fn(),
    openAutomatically: jest.fn(),
  },
}))
jest.mock('@/services/toast')

const login = jest.fn()
/**
 * `init` must be true, or the hook returns before it asks the carrier and the link is never drawn.
 */
const stores = {
  appState: { init: true },
  language: { key: 'en' },
  loginState: { token: '', loginByOneKey: login },
}
const Link = () => <OneKeyLink onPress={useOneKeyLogin()} />
const show = () =>
  render(
    <StoresContext.Provider value={stores as never}>
      <Link />
    </StoresContext.Provider>,
  )

const manager = jest.mocked(OneKeyLoginManager)
/** Closes the carrier's log-in page that was opened last, with a result code. */
const end = (code: number) =>
  act(async () =>
    manager.alertLogin.mock.lastCall![0]({ success: code === 6000, code, data: { content: 't' } }),
  )

beforeEach(() => {
  jest.useFakeTimers()
  jest.clearAllMocks()
  // Both answers are needed for the link: until `checkLoginEnable` reports success the hook
  // returns undefined, and `OneKeyLink` draws nothing.
  manager.init.mockImplementation(async (done) => done({ success: true }))
  manager.checkLoginEnable.mockImplementation((done) => done({ success: true }))
})

test('when the carrier has no number, each press tries three times, then shows a message', async () => {
  const page = show()
  fireEvent.click(page.getByRole('button'))
  for (const round of [1, 2]) {
    for (const opened of [1, 2, 3]) {
      // One opening comes from the press and two from retries, so the last check of round 2
      // expects 3 * 1 + 3 = 6.
      expect(manager.alertLogin).toHaveBeenCalledTimes(3 * (round - 1) + opened)
      expect(Toast.info).toHaveBeenCalledTimes(round - 1)
      await end(7002)
      // After the first two failures this triggers the retry; after the third no timer is set, and
      // nothing opens.
      act(() => void jest.advanceTimersByTime(500))
    }
    expect(Toast.info).toHaveBeenCalledTimes(round)
    // The failure count went back to 0 with the message, so this press has its two retries again.
    fireEvent.click(page.getByRole('button'))
  }
})

test('the home only opens when the server accepts the log-in', async () => {
  const reset = jest.spyOn(navigation, 'reset')
  show()
  for (const success of [false, true]) {
    login.mockResolvedValue({ success })
    await act(async () =>
      globals.loginModal!.handleAutoLoginSuccess!({ success: true, code: 6000, data: { content: 't' } }),
    )
    expect(reset).toHaveBeenCalledTimes(Number(success))
  }
  expect(login).toHaveBeenCalledWith({ loginToken: 't' })
})

test('the carrier’s page opens by itself only after the consent to the terms', async () => {
  show()
  const offer = async () => {
    await act(async () => globals.loginModal!.alertLogin())
    // The handler awaits the stored consent before it sets its timer, so promises must be able to
    // settle while the clock moves.
    await act(() => jest.advanceTimersByTimeAsync(500))
    return manager.openAutomatically.mock.calls.length
  }
  expect(await offer()).toBe(0)
  await keyValue.setItem('firstUseAppKey', '1')
  expect(await offer()).toBe(1)
})
