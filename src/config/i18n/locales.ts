import { locale } from '@/platform/locale'
import { getTemplateConfig } from '../templateConfig'

/** Each language of the app, with its name in the list of languages. */
const LANGUAGES: Record<string, string> = {
  zh: '中文(简体)',
  'zh-Hant': '中文(繁体)',
  ar: 'العربية',
  en: 'English',
  ja: '日本語',
  de: 'Deutsch',
  fr: 'Français',
  es: 'Español',
  it: 'Italiano',
  bg: 'български',
  hr: 'hrvatski',
  cs: 'Česky',
  da: 'Dansk',
  nl: 'Nederlands',
  el: 'Ελληνικά',
  hu: 'Magyar',
  id: 'Orang indonesia',
  kk: 'Қазақша',
  ko: '한국어',
  lo: 'Laotian',
  ms: 'Melayu',
  pl: 'Polski',
  pt: 'Português',
  ro: 'Românesc',
  sv: 'Svenska',
  th: 'ไทย',
  vi: 'Tiếng việt',
  ru: 'Pусский',
  tr: 'Türkçe',
  hi: 'हिंदी',
}

/** A language's name in that language. */
export const languageName = (code: string) => LANGUAGES[code] ?? code

/** The app's language for a tag such as "zh-Hant-TW": the longest beginning of the tag in LANGUAGES, else English. */
export function getLanguageKey(tag?: string | null) {
  const parts = (tag || locale.current().languageTag).split('-')
  for (; parts.length; parts.pop()) {
    const code = parts.join('-')
    if (Object.hasOwn(LANGUAGES, code)) return code
  }
  return 'en'
}

/** The languages that the app offers: Chinese and English always, the others as configured. */
export function getLanguageList() {
  const configured = (getTemplateConfig().supportLanguages ?? []).map(({ key }) => key)
  const codes = [
    'zh',
    ...configured.filter((code) => code === 'zh-Hant'),
    'en',
    ...configured.filter((code) => Object.hasOwn(LANGUAGES, code)),
  ]
  return [...new Set(codes)].map((value) => ({ label: LANGUAGES[value], value }))
}
