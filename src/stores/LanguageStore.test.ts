/*
 * Tests how the language store picks, stores and switches the language, and what happens when
 * storage fails, by comparing the store's key, the locale of `translate` and the stored value.
 */
import { currentLocale, translate } from '@/config/i18n/translate'
import { keyValue } from '@/platform/keyValue'
import { LanguageStore } from './LanguageStore'

jest.mock('@/config/i18n/texts/ja.json', () => ({ SAVE: '保存する' }))

beforeEach(() => localStorage.clear())
afterEach(() => jest.restoreAllMocks())

test.each([
  ['ja', 'ja'],
  ['zh-CN', 'zh'],
  ['xx', 'en'],
  [null, 'en'],
])('with %s as the stored language, the app uses and stores %s', async (stored, code) => {
  const language = new LanguageStore()
  await language.restoreLanguage(stored)
  expect([language.key, currentLocale(), await keyValue.getItem('languageKey')]).toEqual([code, code, code])
})

test('a browser page that is closed during the first start stores the phone’s language', async () => {
  const phoneLanguage = jest.spyOn(navigator, 'language', 'get').mockReturnValue('zh-CN')
  const language = new LanguageStore()
  // The browser's answer changes after the store was created; 'zh' in storage proves that the
  // earlier one was used.
  phoneLanguage.mockReturnValue('en-US')
  await language.restoreLanguage(null)
  expect(await keyValue.getItem('languageKey')).toBe('zh')
})

test('with a full storage the language can’t be changed, but the app still starts', async () => {
  const language = new LanguageStore()
  jest.spyOn(keyValue, 'setItem').mockRejectedValue(new Error('full'))
  await expect(language.updateLanguage({ key: 'ja' })).rejects.toThrow('full')
  // `updateLanguage` writes before it switches, so the rejected write leaves both at English.
  expect([language.key, currentLocale()]).toEqual(['en', 'en'])
  // The same failed write is swallowed here, and the switch follows.
  await language.restoreLanguage('ja')
  expect([language.key, translate('SAVE')]).toEqual(['ja', '保存する'])
})

test('a new country can be read from storage immediately', async () => {
  // `setCountry` works without its object because the store binds its actions.
  const { setCountry, ...language } = new LanguageStore()
  expect(language.phoneCode).toBe('')
  setCountry({ countryCode: 'DE', phoneCode: '+49' })
  expect(await keyValue.multiGet(['countryCode', 'phoneCode'])).toEqual({
    countryCode: 'DE',
    phoneCode: '+49',
  })
})
