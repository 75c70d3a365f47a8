/*
 * Drives the older log-in page through its test IDs, with a stubbed `loginState` in place of the
 * real one. The start button is never pressed: the complete code starts the log-in, and ticking
 * the terms lets it go on.
 */
import { act, fireEvent, render } from '@testing-library/react'
import { Toast } from '@/services/toast'
import { StoresContext } from '@/stores/context'
import { stores } from '@/stores/registry'
import LegacyLoginScreen from './LegacyLoginScreen'

// Stands in for the navigator that these hooks need; the focus effect of the page doesn't run
// here.
jest.mock('@react-navigation/native', () => ({ useIsFocused: () => true, useFocusEffect: () => {} }))
jest.mock('react-native-safe-area-context', () => ({
  ...jest.requireActual('react-native-safe-area-context'),
  useSafeAreaInsets: () => ({}),
}))
jest.mock('@/services/toast')

test('the older log-in page accepts an e-mail address with its code, once the terms are ticked', async () => {
  const login = jest.fn().mockResolvedValue({ success: false })
  const loginState = { login, captchaImage: '' }
  const page = render(
    <StoresContext.Provider value={{ ...stores, loginState } as never}>
      <LegacyLoginScreen />
    </StoresContext.Provider>,
  )
  const type = (field: string, value: string) =>
    act(async () => void fireEvent.change(page.getByTestId(field), { target: { value } }))
  await type('ACCOUNT', 'a @b.cc')
  await type('CODE', '1234')
  // The complete code has already led to one attempt, which ended in a message because the terms
  // weren't ticked.
  expect([jest.mocked(Toast.info).mock.calls.length, login.mock.calls.length]).toEqual([1, 0])
  await act(async () => void fireEvent.click(page.getByTestId('CHECK_LICENSE')))
  // The blank typed in the address is gone by the time `login` gets it.
  expect(login.mock.calls).toEqual([['a@b.cc', '1234', undefined]])
})
