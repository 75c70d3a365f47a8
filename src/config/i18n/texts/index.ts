/** Interface texts of one language by key; a key without a text reads English. */
export type Texts = Record<string, string>

/** A file for each language, loaded when the language is first used. Chinese and English come with the app itself. */
export const textFiles: Record<string, () => Promise<{ default: object }>> = {
  zh: async () => ({ default: require('./zh.json') }),
  'zh-Hant': () => import('./zh-Hant.json'),
  ar: () => import('./ar.json'),
  ja: () => import('./ja.json'),
  de: () => import('./de.json'),
  fr: () => import('./fr.json'),
  es: () => import('./es.json'),
  it: () => import('./it.json'),
  bg: () => import('./bg.json'),
  hr: () => import('./hr.json'),
  cs: () => import('./cs.json'),
  da: () => import('./da.json'),
  nl: () => import('./nl.json'),
  el: () => import('./el.json'),
  hu: () => import('./hu.json'),
  id: () => import('./id.json'),
  kk: () => import('./kk.json'),
  ko: () => import('./ko.json'),
  lo: () => import('./lo.json'),
  ms: () => import('./ms.json'),
  pl: () => import('./pl.json'),
  pt: () => import('./pt.json'),
  ro: () => import('./ro.json'),
  sv: () => import('./sv.json'),
  th: () => import('./th.json'),
  vi: () => import('./vi.json'),
  ru: () => import('./ru.json'),
}
