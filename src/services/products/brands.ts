/*
 * Groups the current products by brand, anew on each call, and looks up one brand in the result.
 */
import { getProductLanguageJson } from '@/config/products/productTexts'
import type { IProduct } from '@/config/products/types'
import { getConfig } from './productService'

export interface Brand {
  id: string
  name?: string
  products: IProduct[]
  [field: string]: any
}

export function getAllBrand(language = 'en'): Brand[] {
  // An object keeps its keys in the wanted order: numbers first, ascending, then the others as they were added.
  const brands: Record<string, Brand> = {}
  for (const product of getConfig()) {
    const { brand } = product
    // The id 0 is valid, so a plain falsy check would lose that brand.
    if (brand?.id === undefined || brand.id === null || brand.id === '') continue
    const id = String(brand.id)
    // The first product of a brand supplies its fields and its translated name; later ones are
    // only appended.
    brands[id] ??= {
      ...brand,
      id,
      name: getProductLanguageJson(product, language)[brand.name ?? ''],
      products: [],
    }
    brands[id].products.push(product)
  }
  return Object.values(brands)
}

/**
 * Ids were turned into strings, so the number 3 finds nothing while '3' does.
 */
export const getBrand = ({ brandID, languageKey = 'en' }: { brandID: unknown; languageKey?: string }) =>
  getAllBrand(languageKey).find(({ id }) => id === brandID)
