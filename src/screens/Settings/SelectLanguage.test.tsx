/*
 * Drives the language screen through taps and the alert held in `stores.appState`, with the
 * restart, the account requests and the toasts mocked. The first test holds back one language's
 * texts to force an overlap of two taps; the second goes through refusal, success and a choice
 * without a token, in that order. Both use the shared stores, so each first sets the language to
 * English.
 */
import { act, fireEvent, render } from '@testing-library/react'
import { globals } from '@/config/globals'
import { textFiles } from '@/config/i18n/texts/index'
import { loadLanguage } from '@/config/i18n/translate'
import { keyValue } from '@/platform/keyValue'
import * as account from '@/services/rest/account'
import { restartApp } from '@/services/restartApp'
import { Toast } from '@/services/toast'
import { stores } from '@/stores/registry'
import SelectLanguage from './SelectLanguage'

jest.mock('@/services/restartApp')
jest.mock('@/services/rest/account')
jest.mock('@/services/toast')

test('of two quick taps the second one counts, even if the texts of the first language load later', async () => {
  await stores.language.updateLanguage({ key: 'en' })
  const load = textFiles.zh
  let arrive = () => {}
  // The real loader runs only once `arrive` is called, so the Chinese texts are still on their way
  // when English is tapped.
  textFiles.zh = () => new Promise<void>((resolve) => (arrive = resolve)).then(load)
  const page = render(<SelectLanguage />)
  await act(async () => void fireEvent.click(page.getByTestId('LANGUAGE_zh')))
  await act(async () => void fireEvent.click(page.getByTestId('LANGUAGE_en')))
  await act(async () => arrive())
  // Waits until the Chinese texts are in, so that the first tap has had its chance to replace the
  // alert.
  await act(() => loadLanguage('zh'))
  expect(stores.appState.alertTitle).toBe('Restart the app')
})

test('the app restarts in the chosen language once that is saved in the account and on the phone', async () => {
  await stores.language.updateLanguage({ key: 'en' })
  globals.token = 'token'
  jest.mocked(account.accountInfo).mockResolvedValue({ success: true, data: {} })
  const save = jest.mocked(account.changeInfo).mockResolvedValueOnce({ success: false })
  const keptAtRestart = jest.fn()
  // Notes which language the phone has stored at the moment of the restart, which shows that
  // saving came first.
  jest.mocked(restartApp).mockImplementation(async () => keptAtRestart(await keyValue.getItem('languageKey')))
  const page = render(<SelectLanguage />)
  const choose = async () => {
    await act(async () => void fireEvent.click(page.getByTestId('LANGUAGE_zh')))
    const [, confirm] = stores.appState.alertButtons
    expect(confirm.text).toBe('确定')
    await act(async () => confirm.onClick?.(1))
  }
  await choose()
  expect(Toast.error).toHaveBeenCalledWith('修改失败，请重试')
  expect([stores.language.key, await keyValue.getItem('languageKey')]).toEqual(['en', 'en'])

  save.mockResolvedValueOnce({ success: true })
  await choose()
  expect(save.mock.lastCall?.[1]).toMatchObject({ lang: 'zh' })
  expect(keptAtRestart.mock.calls).toEqual([['zh']])

  // Without a token the account is left out: two saves stay two, one refused and one accepted,
  // while the restarts go from one to two.
  globals.token = undefined
  await choose()
  expect([save.mock.calls.length, keptAtRestart.mock.calls.length]).toEqual([2, 2])
})
