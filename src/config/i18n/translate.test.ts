/*
 * Checks which language a phone's tag leads to, where a text comes from when a language lacks it,
 * and how dates and the list of languages follow. Small mocked text files make the gaps
 * predictable.
 */
import dayjs from 'dayjs'
import { getTemplateConfig } from '../templateConfig'
import { getLanguageKey, getLanguageList } from './locales'
import { currentLocale, loadLanguage, setLocale, translate, translateIfKey } from './translate'

jest.mock('./texts/en.json', () => ({
  SAVE: 'Save',
  CANCEL: 'Cancel',
  GREETING: 'Hello {{name}}, {{num}} new',
  客厅: 'Living room',
}))
jest.mock('./texts/zh.json', () => ({ SAVE: '保存' }))
jest.mock('./texts/zh-Hant.json', () => ({ SAVE: '儲存', APP_NAME: '塔維米' }))
jest.mock('./texts/ja.json', () => ({ SAVE: '保存する', CANCEL: '' }))

/**
 * Loading comes first, since dayjs ignores a language whose names aren't loaded.
 */
const speak = (code: string) => loadLanguage(code).then(() => setLocale(code))

afterEach(() => setLocale('en'))

test.each([
  ['zh-Hant-TW', 'zh-Hant'],
  ['zh-TW', 'zh'],
  ['zh-Hans-CN', 'zh'],
  ['zh-hant', 'zh'],
  ['pt-BR', 'pt'],
  ['hi-IN', 'hi'],
  ['nb-NO', 'en'],
  ['constructor', 'en'],
  ['', 'en'],
])('a phone set to "%s" shows the app in "%s"', (tag, code) => expect(getLanguageKey(tag)).toBe(code))

// An empty text counts as missing, so `CANCEL` reads English in Japanese. `APP_NAME` shows that
// the configuration's text overrides the file's. 'toString' stays itself because the tables have
// no prototype.
test.each([
  ['ja', 'SAVE', '保存する'],
  ['ja', 'CANCEL', 'Cancel'],
  ['hi', 'SAVE', 'Save'],
  ['zh', '客厅', '客厅'],
  ['ja', '客厅', 'Living room'],
  ['ja', '没有的词', '没有的词'],
  ['ja', 'toString', 'toString'],
  ['zh-Hant', 'APP_NAME', 'TAVEMI塔维米'],
])('in "%s" the key %s reads %s', async (code, key, text) => {
  await speak(code)
  expect(translateIfKey(key)).toBe(text)
})

test('the options of `translate`', async () => {
  await speak('zh')
  expect(translate('SAVE', { locale: 'en' })).toBe('Save')
  expect(currentLocale()).toBe('zh')
  await loadLanguage('ja')
  expect(translate('SAVE', { locale: 'ja' })).toBe('保存する')
  // Inserted values are taken literally: neither `$&` nor braces in a name are expanded, and 0
  // isn't treated as missing.
  expect(translateIfKey('GREETING', { name: '$& {{num}}', num: 0 })).toBe('Hello $& {{num}}, 0 new')
  expect(translate('加入一个{{name}}', { name: '家庭' })).toBe('加入一个家庭')
  expect(['SAVE', 'NO_TEXT'].map((key) => translateIfKey(key, { defaultValue: '' }))).toEqual(['保存', ''])
})

test.each([
  ['zh', '星期五, 一月'],
  ['zh-Hant', '星期五, 一月'],
  ['de', 'Freitag, Januar'],
  ['hi', 'शुक्रवार, जनवरी'],
  ['xx', 'Friday, January'],
])('in "%s" a date reads %s', async (code, text) => {
  await speak(code)
  expect(dayjs('2027-01-01').format('dddd, MMMM')).toBe(text)
})

test('the list of languages follows the configuration', () => {
  const config = getTemplateConfig()
  const codes = () => getLanguageList().map(({ value }) => value)
  expect(codes()).toEqual(['zh', 'en'])
  jest.replaceProperty(
    config,
    'supportLanguages',
    ['ja', 'zh-Hant', 'en', 'xx', 'de'].map((key) => ({ key })),
  )
  // 'zh-Hant' moves up behind 'zh', 'en' isn't repeated, and the unknown 'xx' is dropped.
  expect(codes()).toEqual(['zh', 'zh-Hant', 'en', 'ja', 'de'])
  jest.restoreAllMocks()
})
