import dayjs from 'dayjs'

/** Names of months and weekdays, fetched with a language's texts. The date library has the English ones itself. */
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

/** Makes them ready; without them dates stay English. */
export const loadDateNames = async (code: string) => files[code]?.().catch(() => {})

/** Dates everywhere, also in panels, take their names from this language. */
export function setDateLanguage(code: string) {
  // What isn't there changes nothing.
  dayjs.locale('en')
  dayjs.locale(LIBRARY_NAMES[code] ?? code)
}
