/*
 * Tests the agreement check, the bar of other services, the country picker and the password form
 * by pressing and filling what they render. The stores are the real ones from the registry unless
 * `show` replaces some, so a country chosen in one test is still set in the next. Toasts and the
 * focus of the screen are mocked.
 */
import { act, fireEvent, render } from '@testing-library/react'
import type { ReactNode } from 'react'
import { Text } from 'react-native'
import { globals } from '@/config/globals'
import { getTemplateConfig } from '@/config/templateConfig'
import { keyValue } from '@/platform/keyValue'
import { Toast } from '@/services/toast'
import { StoresContext } from '@/stores/context'
import { stores } from '@/stores/registry'
import { CountryPickerField } from './CountryPickerField'
import { PasswordLoginForm } from './PasswordLoginForm'
import { ThirdLoginBar } from './ThirdLoginBar'
import { useAgreementCheck } from './useAgreementCheck'

// The agreement dialog is visible only while its screen has the focus; a constant `true` lets it
// show without a navigation container.
jest.mock('@react-navigation/native', () => ({ useIsFocused: () => true }))
jest.mock('@/services/toast')

beforeEach(() => jest.clearAllMocks())

/**
 * An entry in `changed` replaces the whole store of that name, so it must have everything the form
 * uses of it.
 */
const show = (form: ReactNode, changed: object) =>
  render(<StoresContext.Provider value={{ ...stores, ...changed } as never}>{form}</StoresContext.Provider>)

test('an action waits for the agreement to the terms, and is dropped when somebody declines', () => {
  const action = jest.fn()
  function Form() {
    const { CheckLicense, afterCheck } = useAgreementCheck()
    return (
      <>
        <Text onPress={afterCheck(action)}>go</Text>
        {CheckLicense}
      </>
    )
  }
  const page = render(<Form />)
  const box = page.getByTestId('CHECK_LICENSE')
  const press = (text: string) => fireEvent.click(page.getByText(text))
  press('go')
  expect(document.body.textContent).toContain('please read and agree to the User Agreement and ')
  press('Disagree')
  // Ticks the box and unticks it again: the action dropped by 'Disagree' must not run when the
  // agreement is given later in another way.
  fireEvent.click(box)
  fireEvent.click(box)
  expect([action.mock.calls.length, box.getAttribute('aria-checked')]).toEqual([0, 'false'])
  press('go')
  press('Agree')
  expect([action.mock.calls.length, box.getAttribute('aria-checked')]).toEqual([1, 'true'])
  // The agreement given in the dialog lasts, so this press runs the action without asking.
  press('go')
  expect(action).toHaveBeenCalledTimes(2)
})

test('the region decides which other services can be used; one without an integration shows a message', async () => {
  const { quickLogin } = getTemplateConfig()
  const ids = ['wechat', 'qq', 'facebook', 'google', 'apple']
  // Changes the array in place, because the bar fetches the list from `getTemplateConfig` itself
  // each time it renders.
  quickLogin.splice(0, quickLogin.length, ...ids.map((id) => ({ id })))
  const choose = (countryCode: string) =>
    act(() => stores.language.setCountry({ countryCode, phoneCode: '' }))
  choose('CN')
  const page = render(<ThirdLoginBar />)
  // Lets pending promises and the renders they cause finish before the buttons are looked up.
  await act(async () => {})
  const shown = () => ids.filter((id) => page.queryByTestId(id))
  expect(shown()).toEqual(['wechat', 'qq', 'apple'])
  choose('DE')
  expect(shown()).toEqual(['facebook', 'google', 'apple'])
  fireEvent.click(page.getByTestId('facebook'))
  expect([Toast.info, Toast.loading].map((call) => jest.mocked(call).mock.calls.length)).toEqual([1, 0])
  // Emptying the array doesn't redraw the bar by itself; the change of country after it does.
  quickLogin.length = 0
  choose('CN')
  expect(page.container.textContent).toBe('')
})

test('the country can be locked for a while, and another one moves the appliances’ SDK to its servers', () => {
  jest.useFakeTimers()
  const initWithCurrentLanguage = jest.fn()
  const page = show(<CountryPickerField />, { quenmarSdk: { initWithCurrentLanguage } })
  // Presses the field and gives the picker 700 ms to appear; returns the row for +355, or null if
  // there is none.
  const open = () => {
    fireEvent.click(page.getByTestId('COUNTRY_DATA'))
    act(() => void jest.advanceTimersByTime(700))
    return page.queryByTestId('COUNTRY_PHONE_CODE_+355')
  }
  act(() => globals.CountryPicker!.disabledByTime(3000))
  expect(open()).toBeNull()
  // The attempt above already used 700 ms, so the clock now stands at 3700, past the lock of 3000.
  act(() => void jest.advanceTimersByTime(3000))
  fireEvent.click(open()!)
  expect([stores.language.country, stores.language.phoneCode]).toEqual(['AL', '+355'])
  expect(initWithCurrentLanguage).toHaveBeenCalledTimes(1)
  jest.useRealTimers()
})

test('two taps log in once, and the e-mail address is remembered', async () => {
  const loginByPassword = jest.fn().mockResolvedValue({ success: true })
  const page = show(<PasswordLoginForm />, { loginState: { loginByPassword } })
  const start = page.getByTestId('START') as HTMLButtonElement
  const fill = (id: string, value: string) => fireEvent.change(page.getByTestId(id), { target: { value } })
  fill('ACCOUNT', 'mama')
  fill('PASSWORD', 'Mama1234')
  // 'mama' is no e-mail address, so a filled password isn't enough to enable the button.
  expect(start.disabled).toBe(true)
  fill('ACCOUNT', ' mama@example.com ')
  fireEvent.click(page.getByTestId('CHECK_LICENSE'))
  // Both clicks share one `act`, so the second one comes before the log-in has been waited for.
  await act(async () => {
    fireEvent.click(start)
    fireEvent.click(start)
  })
  expect(loginByPassword.mock.calls).toEqual([['mama@example.com', 'Mama1234', stores.language.country]])
  expect(await keyValue.getItem('email')).toBe('mama@example.com')
})
