/*
 * Tests the one-key log-in manager with the carrier's native module mocked and time under control.
 * The manager is a single object that lives through all tests, so what it remembers carries over
 * from one to the next, such as a finished initialisation or a page that has opened by itself. The
 * tests thus depend on their order. Page events are sent by calling the listeners that the manager
 * has registered.
 */
import { appEvents } from '@/config/events'
import { globals } from '@/config/globals'
import { getTemplateConfig } from '@/config/templateConfig'
import { OneKeyLoginNative } from '@/platform/carrierLogin'
import type { LoginEvent } from '@/platform/carrierLogin/types'
import { debugLog } from '../debugLog'
import { OneKeyLoginManager as manager } from './OneKeyLoginManager'

jest.mock('@/platform/carrierLogin')
jest.mock('./oneKeyPage', () => ({ oneKeyPage: () => ({ page: {}, views: [] }) }))

const carrier = jest.mocked(OneKeyLoginNative)
const showLogin = jest.fn()
appEvents.on('hideSplashAndShowLogin', showLogin)

/** Sends an event of the carrier's page. */
let emit: (event: LoginEvent) => void
let pressUnticked: () => void

const wait = (time: number) => jest.advanceTimersByTimeAsync(time)

beforeEach(() => {
  jest.useFakeTimers()
  jest.clearAllMocks()
  carrier.init.mockResolvedValue()
  carrier.isInitSuccess.mockResolvedValue(true)
  carrier.checkLoginEnable.mockResolvedValue(true)
  carrier.preLogin.mockResolvedValue()
  carrier.addLoginEventListener.mockImplementation((listener) => {
    emit = listener
  })
  carrier.addUncheckBoxEventListener.mockImplementation((listener) => {
    pressUnticked = listener
  })
})

test('with a slow carrier the normal log-in shows after five seconds, and nothing covers it later', async () => {
  // The answer at 4900 ms plus the opening delay of 500 ms would open the page at 5400 ms, after
  // the limit of 5000.
  carrier.checkLoginEnable.mockReturnValue(new Promise((answer) => setTimeout(answer, 4900, true)))
  void manager.init(() => {}, true)
  await wait(4950)
  expect(showLogin).not.toHaveBeenCalled()
  await wait(100)
  expect(showLogin).toHaveBeenCalledTimes(1)
  await wait(5000)
  expect(carrier.login).not.toHaveBeenCalled()
})

test('the carrier’s page opens by itself, and its log-in token stays out of the log', async () => {
  const finish = jest.fn()
  globals.loginModal = { alertLogin() {}, handleAutoLoginSuccess: finish }
  debugLog.setDev(true)
  const log = jest.spyOn(debugLog, 'log')
  await manager.init(() => {}, true)
  await wait(500)
  expect(carrier.login).toHaveBeenCalledTimes(1)

  // Leaving the page shows the normal log-in but keeps the callback, so the success sent below
  // still reaches `finish`.
  emit({ code: 6002 })
  expect(showLogin).toHaveBeenCalledTimes(1)
  // The page has opened by itself once already, so this shows the normal log-in instead: the
  // second call of `showLogin`.
  manager.openAutomatically(() => {})
  expect(carrier.login).toHaveBeenCalledTimes(1)
  emit({ code: 6000, content: 'login-token', operator: 'CM' })
  const data = { content: 'login-token', operator: 'CM' }
  expect(finish).toHaveBeenCalledWith({ success: true, code: 6000, data })
  expect(JSON.stringify(log.mock.calls)).not.toContain('login-token')
  // No fallback timer may be left that shows the log-in a third time.
  await wait(5000)
  expect(showLogin).toHaveBeenCalledTimes(2)
})

test('where one-key log-in is impossible no page opens', async () => {
  carrier.checkLoginEnable.mockResolvedValue(false)
  await manager.init(() => {}, true)
  await wait(1000)
  expect([showLogin.mock.calls.length, carrier.login.mock.calls.length]).toEqual([1, 0])

  const { supportMobileNumberQuickLogin: section } = getTemplateConfig()
  getTemplateConfig().supportMobileNumberQuickLogin = undefined
  const answered = jest.fn()
  // Without the section the answer comes before the first await, so it can be checked at once.
  void manager.init(answered, true)
  expect(answered).toHaveBeenCalledWith({ success: false })
  expect(showLogin).toHaveBeenCalledTimes(2)
  getTemplateConfig().supportMobileNumberQuickLogin = section
})

test('actions wait until the user agrees to the terms, and are dropped when the page closes', async () => {
  await manager.init(() => {})
  const shown: boolean[] = []
  const stop = manager.subscribeAgreeModal((flag) => shown.push(flag))

  pressUnticked()
  manager.onAgreeLicense()
  expect(carrier.confirmPrivacyAgreeAndLogin).toHaveBeenCalledTimes(1)
  // The first false is the state reported on subscribing; true and false follow from asking and
  // agreeing.
  expect(shown).toEqual([false, true, false])
  stop()

  const action = jest.fn()
  manager.requestAgree(action)
  expect(action).toHaveBeenCalledTimes(1)

  // Clearing the box withdraws the agreement, so the action has to wait; closing the page then
  // drops it.
  emit({ code: 7 })
  manager.requestAgree(action)
  emit({ code: 1 })
  manager.onAgreeLicense()
  expect(action).toHaveBeenCalledTimes(1)
})

test('a result that closes the page is a failure, reported once', async () => {
  await manager.init(() => {})
  const ended = jest.fn()
  manager.alertLogin(ended)
  emit({ code: 6004, content: 'x' })
  // The callback was given up with the first result, so this one has nobody to go to.
  emit({ code: 6000, content: 'late' })
  expect(carrier.dismissLoginPage).toHaveBeenCalledTimes(1)
  expect(ended.mock.calls).toEqual([[{ success: false, code: 6004, data: {} }]])
})
