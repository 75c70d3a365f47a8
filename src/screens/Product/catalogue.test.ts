import { product_list } from '@/config/products/productList'
import type { IProduct } from '@/config/products/types'
import { settings } from '@/config/settings'
import { getProductNameFromConfig, productService } from '@/services/products/productService'
import { findProducts, readCatalogue } from './catalogue'

beforeEach(() => {
  productService.data = [...product_list]
})

const tiles = () =>
  readCatalogue().map(({ title, series, tiles }) => [title, series?.name, ...tiles.map(({ name }) => name)])

/** The table as it would be with other fields for one product. */
const change = (name: keyof typeof settings.products, fields: Partial<IProduct>) => {
  productService.data = productService.data.map((product) =>
    product.productKey === settings.products[name].productKey ? { ...product, ...fields } : product,
  )
}

test('models of a series share a tile, the others have their own in the order of the products', () => {
  expect(tiles()).toEqual([
    ['吸奶器', '轻韵®'],
    ['泡奶机', undefined, '智能泡奶机N75', '智能泡奶机N64', '全玻璃泡奶机', '智能泡奶机N66'],
    ['消毒柜', '双舱紫外消烘器', '紫外线奶瓶消毒器9347W', '紫外线奶瓶消毒器9345W', '紫外线奶瓶消毒器9351W'],
    ['消毒泡奶二合一', undefined, '消毒泡奶一体机C98'],
  ])
})

test('what can’t be chosen has no tile, and a kind without tiles no heading', () => {
  change('steriliserMakerC98', { disableProductList: true })
  change('makerN64', { brand: { id: 1 } })
  change('makerN75', { m2mProtoc: 'THIRD_CLOUD' })
  change('makerN66', { gid: 'family' })
  expect(tiles().map(([title, , ...names]) => [title, names.length])).toEqual([
    ['吸奶器', 0],
    ['泡奶机', 1],
    ['消毒柜', 3],
  ])
})

test('every tile can be read by those who know no Chinese', () => {
  const entries = readCatalogue().flatMap(({ series, tiles }) => (series ? [series, ...tiles] : tiles))
  const names = entries.map((entry) => getProductNameFromConfig(entry, 'en'))
  expect(names).toHaveLength(10)
  expect(names.filter((name) => !name || /[\u3000-\u9fff]/.test(name))).toEqual([])
})

test.each([
  ['吸奶器', 'zh', ['轻韵大师吸奶器K8', '轻韵®吸奶器86系列', '轻韵®吸奶器75系列', '轻韵®吸奶器64系列']],
  [' h6 ', 'zh', ['弯月轻享H66']],
  ['H66', 'en', ['UV Sterilizer H66']],
  ['9345', 'zh', ['弯月轻享H66']],
  ['双舱', 'zh', ['双舱紫外消烘器T90', '双舱紫外消烘器T96']],
  ['  ', 'zh', []],
  ['fridge', 'zh', []],
])('"%s" finds the models one by one', (typed, language, names) => {
  expect(findProducts(readCatalogue(), typed, language).map(({ name }) => name)).toEqual(names)
})
