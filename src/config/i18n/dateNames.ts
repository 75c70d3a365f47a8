import dayjs from 'dayjs'

/** Names of months and weekdays, loaded with a language's texts. dayjs has the English ones itself. */
const files: Record<string, () => Promise<unknown>> = {
  zh: async () => require('dayjs/locale/zh-cn'),
  'zh-Hant': () => import('dayjs/locale/zh-tw'),
  ar: () => import('dayjs/locale/ar'),
  ja: () => import('dayjs/locale/ja'),
  de: () => import('dayjs/locale/de'),
  fr: () => import('dayjs/locale/fr'),
  es: () => import('dayjs/locale/es'),
  it: () => import('dayjs/locale/it'),
  bg: () => import('dayjs/locale/bg'),
  hr: () => import('dayjs/locale/hr'),
  cs: () => import('dayjs/locale/cs'),
  da: () => import('dayjs/locale/da'),
  nl: () => import('dayjs/locale/nl'),
  el: () => import('dayjs/locale/el'),
  hu: () => import('dayjs/locale/hu'),
  id: () => import('dayjs/locale/id'),
  kk: () => import('dayjs/locale/kk'),
  ko: () => import('dayjs/locale/ko'),
  lo: () => import('dayjs/locale/lo'),
  ms: () => import('dayjs/locale/ms'),
  pl: () => import('dayjs/locale/pl'),
  pt: () => import('dayjs/locale/pt'),
  ro: () => import('dayjs/locale/ro'),
  sv: () => import('dayjs/locale/sv'),
  th: () => import('dayjs/locale/th'),
  vi: () => import('dayjs/locale/vi'),
  ru: () => import('dayjs/locale/ru'),
  tr: () => import('dayjs/locale/tr'),
  hi: () => import('dayjs/locale/hi'),
}

const LIBRARY_NAMES: Record<string, string> = { zh: 'zh-cn', 'zh-Hant': 'zh-tw' }

/** Loads the names of a language; if that fails, its dates stay English. */
export const loadDateNames = async (code: string) => files[code]?.().catch(() => {})

/** Sets the language of all dates, also in panels. */
export function setDateLanguage(code: string) {
  // dayjs ignores a language without loaded names: then English stays.
  dayjs.locale('en')
  dayjs.locale(LIBRARY_NAMES[code] ?? code)
}
