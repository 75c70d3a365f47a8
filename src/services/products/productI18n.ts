import { translateIfKey } from '@/config/i18n/translate'
import { getProductLanguageJson } from '@/config/products/productTexts'
import type { IProduct } from '@/config/products/types'
import { ports } from '../ports'
import { getItemForPk, panelProductOf } from './productService'

/**
 * A text of a product: its own, else that of its panel. Products that ship with the app have Chinese texts only, which
 * `translateIfKey` knows in the other languages.
 */
export function productI18n(key: string, product: IProduct | string | undefined, options?: object): string {
  const record = typeof product === 'string' ? getItemForPk(product) : product
  if (!record) return key
  const locale = ports.languageKey()
  const own = getProductLanguageJson(record, locale)[key]
  if (own) return own
  const ofPanel = ports.panelOf(panelProductOf(record) ?? record)?.i18n?.t(key, { ...options, locale })
  if (ofPanel && ofPanel !== key) return ofPanel
  const chinese = record.language?.zh?.[key]
  return chinese ? translateIfKey(chinese) : key
}
