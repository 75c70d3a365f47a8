/*
 * Tests `withErrorBoundary` by wrapping a screen that throws for as long as the module variable
 * `broken` is true. Each test first sets through `setCanGoBack` whether there is a page to return
 * to, then wraps and renders the screen, and presses what the error page offers: going back, or a
 * restart that is confirmed in an alert read from `appState`.
 */
import { act, fireEvent, render } from '@testing-library/react'
import { Text } from 'react-native'
import { crashReporter } from '@/platform/crashReporter'
import { setNavigation } from '@/services/navigation'
import { restartApp } from '@/services/restartApp'
import { stores } from '@/stores/registry'
import { withErrorBoundary } from './ErrorBoundary'

jest.mock('@/services/restartApp', () => ({ restartApp: jest.fn() }))

const { appState } = stores
let broken = true
function Screen({ name }: { name: string }) {
  if (broken) throw new Error('no data')
  return <Text>{name}</Text>
}
Screen.navigationOptions = { title: 'Screen' }

const goBack = jest.fn()
const setCanGoBack = (canGoBack: boolean) => setNavigation({ goBack, canGoBack: () => canGoBack } as any)

const report = jest.spyOn(crashReporter, 'report').mockResolvedValue()

beforeEach(() => {
  broken = true
  // Clears the recorded calls but keeps the implementations, so `report` goes on resolving.
  jest.clearAllMocks()
  jest.spyOn(console, 'error').mockImplementation(() => {})
})

test('a failed screen is reported and can be closed; opened again, it renders anew', () => {
  setCanGoBack(true)
  const Safe = withErrorBoundary(Screen)
  expect([Safe.displayName, Safe.navigationOptions]).toEqual(['HOC(Screen)', { title: 'Screen' }])
  const page = render(<Safe name="Info" />)
  expect(report.mock.calls).toEqual([[new Error('no data')]])
  fireEvent.click(page.getByTestId('GO_BACK'))
  expect(goBack).toHaveBeenCalledTimes(1)
  // The error is kept in the state of the mounted boundary, so only a new mount renders the screen
  // again.
  page.unmount()
  broken = false
  render(<Safe name="Info" />).getByText('Info')
})

test.each([
  ['declares that it has no way back', true, { pageCanGoBack: () => false }],
  ['is the first one', false, {}],
])('a screen that %s offers a restart, which has to be confirmed', async (_which, canGoBack, statics) => {
  setCanGoBack(canGoBack)
  // The arrow function takes the statics, so that `Screen`, which the tests share, isn't changed.
  const Safe = withErrorBoundary(Object.assign((props: { name: string }) => <Screen {...props} />, statics))
  const page = render(<Safe name="Scenes" />)
  fireEvent.click(page.getByTestId('RESTART_RETRY'))
  // Button 0 leaves the app running, button 1 confirms the restart.
  const answer = (button: number) => act(async () => appState.alertButtons[button].onClick?.(button))
  await answer(0)
  expect(restartApp).not.toHaveBeenCalled()
  fireEvent.click(page.getByTestId('RESTART_RETRY'))
  await answer(1)
  expect(restartApp).toHaveBeenCalledTimes(1)
})
