import { FirstPinyin } from '@/config/utils/initial'
import { keyValue } from '@/platform/keyValue'
import type { Brand } from '@/services/products/brands'
import { fields, listOf } from '@/services/request/readers'
import type { RemoteManufacturer, ThirdPartyAccount } from '@/services/rest/makers'

/** A brand of the app's own products, or a maker that the server knows. */
export interface BrandEntry extends Partial<Omit<RemoteManufacturer, 'id'>> {
  id: string | number
  /** Own brands have `name` and `icon` in place of a maker's fields. */
  name?: string
  icon?: string
  type?: 'THIRD_PARTY'
}

/** What a brand's page lists: its appliances in the home, or those of an account in a maker's cloud. */
export type BrandType = 'BRAND' | 'THIRD_PARTY_BRAND'

export interface BrandRow {
  brandID?: string | number
  /** Id of the account, on rows of accounts. */
  muserId?: string
  manufacturerName: string
  manufacturerDisplayName: string
  /** The brand's name, numbered for several accounts of one maker. */
  label: string
  manufacturerLogo?: string
  manufacturerStatus?: number
  products?: string[]
  oauth?: boolean
  type: BrandType
}

/** Own brands first; makers of the same name are left out. The list is stored, so it has no product secrets. */
export function mergeBrands(own: Brand[], makers: RemoteManufacturer[]): BrandEntry[] {
  const names = new Set(own.map(({ name }) => name))
  return [
    ...own.map(({ products, ...brand }) => ({
      ...brand,
      productKeys: products.flatMap(({ productKey }) => productKey ?? []),
    })),
    ...makers
      .filter(({ manufacturerDisplayName }) => !names.has(manufacturerDisplayName))
      .map((maker) => ({ ...maker, type: 'THIRD_PARTY' as const })),
  ]
}

export function brandRow(entry: BrandEntry): BrandRow {
  const manufacturerName = entry.name || entry.manufacturerName || ''
  const manufacturerDisplayName = entry.name || entry.manufacturerDisplayName || manufacturerName
  return {
    brandID: entry.id,
    manufacturerName,
    manufacturerDisplayName,
    label: manufacturerDisplayName,
    manufacturerLogo: entry.icon || entry.manufacturerLogo,
    manufacturerStatus: entry.manufacturerStatus,
    products: entry.productKeys,
    oauth: entry.oauth,
    type: 'BRAND',
  }
}

/** A row for each account, grouped by maker and numbered if a maker has several. */
export function accountRows(accounts: ThirdPartyAccount[], makers: RemoteManufacturer[]): BrandRow[] {
  const names = [...new Set(accounts.map(({ manufacturer }) => manufacturer))]
  return names.flatMap((manufacturerName) => {
    const maker = makers.find((one) => one.manufacturerName === manufacturerName)
    const manufacturerDisplayName = maker?.manufacturerDisplayName || manufacturerName
    const ofMaker = accounts.filter(({ manufacturer }) => manufacturer === manufacturerName)
    return ofMaker.map(({ muserId }, i) => ({
      brandID: maker?.id,
      muserId,
      manufacturerName,
      manufacturerDisplayName,
      label: ofMaker.length > 1 ? `${manufacturerDisplayName} (${i + 1})` : manufacturerDisplayName,
      manufacturerLogo: maker?.manufacturerLogo,
      type: 'THIRD_PARTY_BRAND' as const,
    }))
  })
}

const UNIVERSAL = '通用品牌'

/** Brands that match the search, grouped by initial. The entry for unbranded products always comes first. */
export function sortByChar(rows: BrandRow[], search: string) {
  const universal = rows.filter(({ manufacturerName }) => manufacturerName === UNIVERSAL).at(-1)
  const wanted = search.toLowerCase()
  const letters = new Map<string, BrandRow[]>()
  for (const row of rows) {
    if (row === universal || !row.label || !row.label.toLowerCase().includes(wanted)) continue
    const letter = FirstPinyin(row.label)
    letters.set(letter, [...(letters.get(letter) ?? []), row])
  }
  // "#" would sort before all letters, but comes last.
  const keys = [...letters.keys()].sort((a, b) => Number(a === '#') - Number(b === '#') || (a < b ? -1 : 1))
  return { universal, sections: keys.map((key) => ({ key, title: key, data: letters.get(key) ?? [] })) }
}

const STORAGE_KEY = 'brandList'

export const storeBrands = (brands: BrandEntry[]) => keyValue.setItem(STORAGE_KEY, JSON.stringify(brands))

/** The brands that were last loaded; empty when they can't be read. */
export async function storedBrands(): Promise<BrandEntry[]> {
  try {
    return listOf(fields)(JSON.parse((await keyValue.getItem(STORAGE_KEY)) ?? '')) as BrandEntry[]
  } catch {
    return []
  }
}
