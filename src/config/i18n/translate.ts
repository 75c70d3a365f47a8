import { Platform } from 'react-native'
import { getTemplateConfig } from '../templateConfig'
import { loadDateNames, setDateLanguage } from './dateNames'
import en from './texts/en.json'
import { type Texts, textFiles } from './texts/index'

/** The key of a text of the app. (`Extract` only makes the compiler's messages say "TextKey" in place of all keys.) */
export type TextKey = Extract<keyof typeof en, string>

export interface TranslateOptions {
  /** Another language than the current one; await `loadLanguage` for it first. */
  locale?: string
  /** Returned for a key without a text, instead of the key itself. */
  defaultValue?: string
  /** Values for the placeholders, which stand in double braces in the text. */
  [placeholder: string]: unknown
}

/** A language's texts, overridden by those that the configuration has for it. */
function merge(code: string, texts: object): Texts {
  const own = getTemplateConfig().language
  return Object.assign(Object.create(null), texts, own[code] ?? own[code.slice(0, 2)] ?? own.en)
}

let englishTexts: Texts | undefined
/** Merged only when an English text is needed, which saves time when the app starts in another language. */
function english() {
  englishTexts ??= merge('en', en)
  return englishTexts
}
const tables: Record<string, Texts> = {}
const loading: Record<string, Promise<void>> = {}
let current = 'en'

const PHRASE = /\p{Script=Han}/u
/** Keys that are Chinese phrases are their own Chinese text; whatever else is missing reads English. */
const fallbackText = (locale: string, key: string) =>
  locale === 'zh' && PHRASE.test(key) ? key : english()[key]

async function load(code: string) {
  try {
    const [texts] = await Promise.all([textFiles[code]?.(), loadDateNames(code)])
    tables[code] = merge(code, texts?.default ?? {})
  } catch (error) {
    // English texts are shown until the next attempt succeeds.
    delete loading[code]
    console.warn(`The texts of "${code}" could not be loaded.`, error)
  }
}

/** Makes a language's texts ready; never fails. */
export async function loadLanguage(code: string) {
  if (code === 'en' || tables[code]) return
  loading[code] ??= load(code)
  await loading[code]
}

/** The language of the texts that `translate` returns. */
export const currentLocale = () => current

/** Switches the language; await `loadLanguage` for it first. */
export const setLocale = (code: string) => {
  current = code
  setDateLanguage(code)
  if (Platform.OS === 'web') document.documentElement.lang = code
}

/** The text of a key in the current language, else in English. */
export const translate = (key: TextKey, options?: TranslateOptions) => translateIfKey(key, options)

export const translateAll = (keys: TextKey[]) => keys.map((key) => translate(key))

/** For texts from outside, such as a server's message or a product's texts: the text of a key, else `text` itself. */
export function translateIfKey(text: string, options?: TranslateOptions): string {
  const locale = options?.locale ?? current
  const found = tables[locale]?.[text] || fallbackText(locale, text) || (options?.defaultValue ?? text)
  return found.includes('{{')
    ? found.replace(/\{\{(\w+)\}\}/g, (_, name) => String(options?.[name] ?? ''))
    : found
}
