/*
 * Renders the block with a mocked carrier manager and plays the carrier's part by calling the
 * callbacks that the block handed over. The stores are plain objects whose `loginByOneKey` is a
 * mock, so each test decides what the server answers. Where no press starts a flow, the tests call
 * the handlers on the global `loginModal`. Time is faked, because they step through pauses of 500
 * ms.
 */
import { act, fireEvent, render } from '@testing-library/react'
import { globals } from '@/config/globals'
import { keyValue } from '@/platform/keyValue'
import { OneKeyLoginManager } from '@/services/account/OneKeyLoginManager'
import { navigation } from '@/services/navigation'
import { Toast } from '@/services/toast'
import { StoresContext } from '@/stores/context'
import { OneKeyLoginBlock } from './OneKeyLoginBlock'

jest.mock('@/services/account/OneKeyLoginManager', () => ({
  OneKeyLoginManager: {
    support: true,
    init: jest.fn(),
    checkLoginEnable: jest.fn(),
    alertLogin: jest.fn(),
    openItself: jest.fn(),
  },
}))
jest.mock('@/services/toast')

const login = jest.fn()
const stores = {
  appState: { init: true },
  language: { key: 'en' },
  loginState: { token: '', loginByOneKey: login },
}
const show = () =>
  render(
    <StoresContext.Provider value={stores as never}>
      <OneKeyLoginBlock />
    </StoresContext.Provider>,
  )

const manager = jest.mocked(OneKeyLoginManager)
/** Ends the carrier's page that was opened last. */
const end = (code: number) =>
  act(async () =>
    manager.alertLogin.mock.lastCall![0]({ success: code === 6000, code, data: { content: 't' } }),
  )

beforeEach(() => {
  jest.useFakeTimers()
  jest.clearAllMocks()
  // `clearAllMocks` forgets calls but keeps implementations; these two answer with success, so the
  // button is there right after rendering.
  manager.init.mockImplementation(async (done) => done({ success: true }))
  manager.checkLoginEnable.mockImplementation((done) => done({ success: true }))
})

test('a carrier without a number is asked twice more, then the person is told; so it goes every time', async () => {
  const page = show()
  fireEvent.click(page.getByRole('button'))
  for (const round of [1, 2]) {
    for (const opened of [1, 2, 3]) {
      // In round 2, for its second opening, this expects 3 * (2 - 1) + 2 = 5.
      expect(manager.alertLogin).toHaveBeenCalledTimes(3 * (round - 1) + opened)
      expect(Toast.info).toHaveBeenCalledTimes(round - 1)
      await end(7002)
      act(() => void jest.advanceTimersByTime(500))
    }
    expect(Toast.info).toHaveBeenCalledTimes(round)
    // This press opens the page that the next round counts as its first.
    fireEvent.click(page.getByRole('button'))
  }
})

test('only a log-in that the server accepts leads inside', async () => {
  const reset = jest.spyOn(navigation, 'reset')
  show()
  for (const success of [false, true]) {
    login.mockResolvedValue({ success })
    await act(async () =>
      globals.loginModal!.handleAutoLoginSuccess!({ success: true, code: 6000, data: { content: 't' } }),
    )
    // The refused log-in comes first and must leave the count at 0; the accepted one brings it to
    // 1.
    expect(reset).toHaveBeenCalledTimes(Number(success))
  }
  expect(login).toHaveBeenCalledWith({ loginToken: 't' })
})

test('the page opens by itself only after the consent', async () => {
  show()
  const offer = async () => {
    await act(async () => globals.loginModal!.alertLogin())
    await act(() => jest.advanceTimersByTimeAsync(500))
    return manager.openItself.mock.calls.length
  }
  // The offer without consent has to come first, as nothing here removes the key once it is
  // stored.
  expect(await offer()).toBe(0)
  await keyValue.setItem('firstUseAppKey', '1')
  expect(await offer()).toBe(1)
})
