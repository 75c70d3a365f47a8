import table from './data/operators.json'

export interface MobileOperatorEntry {
  brand: string
  operator: string
  operatorName: { en: string; zh: string }
}

/** Operators by mobile country code and network code, such as "460" and "01". */
export type MobileOperatorTable = Record<string, Record<string, MobileOperatorEntry>>

type Names = Record<string, [brand: string, operator: string, zh?: string, en?: string]>

const entry = ([brand, operator, zh = operator, en = operator]: Names[string]): MobileOperatorEntry => ({
  brand,
  operator,
  operatorName: { en, zh },
})

/** The mobile networks of the world. It is large: only `import()` this file. */
export const data: MobileOperatorTable = Object.fromEntries(
  Object.entries(table as unknown as Record<string, Names>).map(([mcc, own]) => [
    mcc,
    Object.fromEntries(Object.entries(own).map(([mnc, names]) => [mnc, entry(names)])),
  ]),
)

interface Network {
  mcc?: string | number | null
  mnc?: string | number | null
}

export const getDeviceMobileNetworkOperator = ({ mcc, mnc }: Network): MobileOperatorEntry | null =>
  data[`${mcc}`]?.[`${mnc}`.replace(/^.$/, '0$&')] ?? null

/** Name of the operator of an appliance's mobile network, in Chinese or English by the app's language. */
export function getDeviceMobileNetworkName(network: Network, language: string) {
  const found = getDeviceMobileNetworkOperator(network)
  return found && (found.operatorName[['zh', 'zh-Hant'].includes(language) ? 'zh' : 'en'] || found.brand)
}
