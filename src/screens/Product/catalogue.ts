import { type TextKey, translate } from '@/config/i18n/translate'
import { keysOfCategory } from '@/config/products/keyTables'
import type { Category, ProductName } from '@/config/products/productTable'
import { lightPumpPairing } from '@/config/products/pumps'
import type { IConfigDeviceTips, IProduct } from '@/config/products/types'
import { settings } from '@/config/settings'
import { getProductNameFromConfig } from '@/services/products/productService'
import { ownProducts, selectableProducts } from './selectableProducts'

const { products } = settings
const keysOf = (...names: ProductName[]) => names.map((name) => products[name].productKey)

/** Models that share one tile: they are all set up like the first one. */
export interface AggregatedProductEntry extends Pick<IProduct, 'name' | 'englishName' | 'language'> {
  id: string
  icon: string
  productKeys: string[]
  bleAddConfig?: IConfigDeviceTips
}

interface ManualAddCategory {
  /** Text key of the category's name. */
  title: TextKey
  series?: AggregatedProductEntry
  /** Products outside the series have tiles of their own; otherwise only the search finds them. */
  showRemainingProducts?: boolean
}

const nameFields = (name: string, englishName: string) => ({
  name,
  englishName,
  language: { zh: { PL_PRODUCT_NAME: name } },
})

const headings: Record<Category, ManualAddCategory> = {
  pump: {
    title: '吸奶器',
    series: {
      id: 'aggregated_qingyun',
      ...nameFields('轻韵®', 'Breast Pump 64,\u00a075,\u00a086'),
      icon: products.pump64.icon,
      productKeys: keysOf('pump64', 'pump75', 'pump6396W', 'pump6397W', 'pumpR86'),
      bleAddConfig: lightPumpPairing,
    },
  },
  maker: { title: '泡奶机' },
  steriliser: {
    title: '消毒柜',
    series: {
      id: 'aggregated_shuangcang',
      ...nameFields('双舱紫外消烘器', 'Twin-Chamber Sterilizer'),
      icon: products.twinChamberT90.icon,
      productKeys: keysOf('twinChamberT90', 'twinChamberT96'),
    },
    showRemainingProducts: true,
  },
  steriliserMaker: { title: '消毒泡奶二合一' },
}

export interface Section {
  title: TextKey
  series?: AggregatedProductEntry
  /** Products with a tile of their own. */
  tiles: IProduct[]
  /** Products that the search can find. */
  products: IProduct[]
}

/** The products that can be added, by category. */
export function readCatalogue(): Section[] {
  const all = selectableProducts(ownProducts())
  return (Object.keys(headings) as Category[])
    .map((category) => {
      const { title, series, showRemainingProducts } = headings[category]
      const isOf = (keys: string[]) => (product: IProduct) => keys.includes(product.productKey as string)
      const products = all.filter(isOf(keysOfCategory(category)))
      const others = showRemainingProducts
        ? products.filter((one) => !isOf(series?.productKeys ?? [])(one))
        : []
      return { title, series, products, tiles: series ? others : products }
    })
    .filter(({ series, tiles }) => series || tiles.length)
}

/** Names with the model, as printed on the appliance: the name in the current language may lack it. */
const modelNames = ({ name, language }: IProduct) => [name, language?.zh?.PL_PRODUCT_NAME]

/** Products whose name, model or kind contains what was typed. */
export function findProducts(sections: Section[], typed: string, language: string) {
  const wanted = typed.trim().toLowerCase()
  const fits = (text?: string) => !!text?.toLowerCase().includes(wanted)
  if (!wanted) return []
  return sections.flatMap(({ title, products }) =>
    products
      .map((product) => ({
        product,
        name: getProductNameFromConfig(product, language) ?? '',
        kind: translate(title),
      }))
      .filter(({ product, name, kind }) => [name, kind, ...modelNames(product)].some(fits)),
  )
}
