interface Agreement {
  title: string
  description: string
  /** Headings and paragraphs, each beginning with its number. */
  terms: string[]
}

/** Positions of the headings within `terms`, counted from 1. */
export const HEADINGS = [1, 5, 17, 35, 51]

/** Separate files, loaded when needed: the terms are long and seldom read. */
const files: Record<string, () => Promise<{ default: Agreement }>> = {
  ar: () => import('./ar.json'),
  bg: () => import('./bg.json'),
  cs: () => import('./cs.json'),
  da: () => import('./da.json'),
  de: () => import('./de.json'),
  el: () => import('./el.json'),
  en: () => import('./en.json'),
  es: () => import('./es.json'),
  fr: () => import('./fr.json'),
  hr: () => import('./hr.json'),
  hu: () => import('./hu.json'),
  id: () => import('./id.json'),
  it: () => import('./it.json'),
  ja: () => import('./ja.json'),
  kk: () => import('./kk.json'),
  ko: () => import('./ko.json'),
  lo: () => import('./lo.json'),
  ms: () => import('./ms.json'),
  nl: () => import('./nl.json'),
  pl: () => import('./pl.json'),
  pt: () => import('./pt.json'),
  ro: () => import('./ro.json'),
  ru: () => import('./ru.json'),
  sv: () => import('./sv.json'),
  th: () => import('./th.json'),
  vi: () => import('./vi.json'),
  zh: () => import('./zh.json'),
  'zh-Hant': () => import('./zh-Hant.json'),
}

export async function agreementIn(language: string) {
  try {
    return { success: true, data: (await (files[language] ?? files.en)()).default }
  } catch {
    return { success: false }
  }
}
