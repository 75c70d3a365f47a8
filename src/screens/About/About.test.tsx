/*
 * Holds the logo of a rendered About page under fake timers and checks the order of the logout and
 * the switch of servers.
 */
import { act, fireEvent, render } from '@testing-library/react'
import { stores } from '@/stores/registry'
import { logout } from '@/stores/session'
import About from './About'

jest.mock('@/stores/session', () => ({ ...jest.requireActual('@/stores/session'), logout: jest.fn() }))

afterEach(() => jest.useRealTimers())

test('the app logs out before it switches to the test servers', async () => {
  jest.useFakeTimers()
  stores.appState.setQAMode(false)
  // Collects the mode seen at each `logout()` call; `[false]` means one call, made before the
  // switch.
  const duringLogout: boolean[] = []
  jest.mocked(logout).mockImplementation(async () => void duringLogout.push(stores.appState.isQAMode))
  const page = render(<About {...({ navigation: {} } as any)} />)
  fireEvent.mouseDown(page.getByTestId('LOGO'))
  await act(() => jest.advanceTimersByTimeAsync(10_500))
  expect([duringLogout, stores.appState.isQAMode]).toEqual([[false], true])
})
