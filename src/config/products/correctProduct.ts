/*
 * Fills the gaps in product records, singly or as a list: missing texts come from Chinese, missing
 * guides from the common ones, and a few plain fields from defaults that the record may override.
 * Texts are completed before the guides are chosen, and each common guide that is used brings its
 * texts along.
 */
import { commonBTWifi, commonRestDevice, commonSoftAP, commonWavecast } from './defaultGuides'
import { isValidConfig } from './productTexts'
import type { IConfigDeviceTips, IProduct, LanguageTables, TextTable } from './types'
import { networkConfigTypes } from './types'

const DEFAULT_GUIDES = {
  waveCast: commonWavecast,
  softAp: commonSoftAP,
  btWifi: commonBTWifi,
  resetDevice: commonRestDevice,
}

export function mergeLanguage(tables: LanguageTables, extra: LanguageTables): LanguageTables {
  // This copies only the outer table; the loop builds a new inner table for each language it
  // touches. So neither argument changes, and `extra` wins where both have a text.
  const merged = { ...tables }
  for (const [key, texts] of Object.entries(extra)) merged[key] = { ...merged[key], ...texts }
  return merged
}

/** Replaces empty texts by a space: an empty text would count as missing. */
export const correctLanguageEmptyString = (table: TextTable = {}): TextTable =>
  Object.fromEntries(Object.entries(table).map(([key, text]) => [key, text === '' ? ' ' : text]))

/** Completes a product record that arrives while the app runs; the record itself stays as it is. */
export function correctProduct(product: IProduct, languages: { key: string }[] = []): IProduct {
  let language: LanguageTables = { ...product.language }
  const { zh } = language
  for (const key of ['en', ...languages.map((entry) => entry.key)])
    language[key] = { ...zh, ...language[key] }
  for (const key of Object.keys(language)) language[key] = correctLanguageEmptyString(language[key])

  const guides: Record<string, IConfigDeviceTips> = {}
  for (const [field, common] of Object.entries(DEFAULT_GUIDES)) {
    const own = product[field] as IConfigDeviceTips | undefined
    guides[field] = isValidConfig(own) ? own! : { content: common.content }
    // A language that comes only from the common guide gets just the guide texts, as the filling
    // from Chinese is already done.
    if (!isValidConfig(own)) language = mergeLanguage(language, common.language)
  }

  const { TNetworkConfigTypeBTWifi, TNetworkConfigTypeSoftAp } = networkConfigTypes
  // `guides` and `language` must follow `product`, else the record's empty guides and unfilled
  // texts would replace them.
  return {
    networkConfigType: [
      product.usingAdapter === 'QenAdapterWifiBle' ? TNetworkConfigTypeBTWifi : TNetworkConfigTypeSoftAp,
    ],
    m2mProtoc: 'WIFI',
    isGatewayProduct: false,
    isGatewaySubdeviceProduct: false,
    isCenterControlProduct: false,
    icon: `./static/${product.productKey}/device_icon.png`,
    softAPPassword: '',
    ...product,
    ...guides,
    language,
  }
}

export const correctProducts = (products: IProduct[], languages: { key: string }[] = []) =>
  products.map((product) => correctProduct(product, languages))
