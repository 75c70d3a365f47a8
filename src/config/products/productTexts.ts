import type { IConfigDeviceTips, IProduct, TextTable } from './types'

export const isValidConfig = (guide?: IConfigDeviceTips | null) => Boolean(guide?.content?.length)

/** The texts for a language: its own table, that of its first two letters, else English. */
export function getProductLanguageJson(product: Pick<IProduct, 'language'>, language: string): TextTable {
  const tables = product.language ?? {}
  return tables[language] ?? tables[language?.slice(0, 2)] ?? tables.en ?? {}
}
