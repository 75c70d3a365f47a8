/*
 * Checks how products are spread over tiles and search, and that every product has an English
 * name. The helper `sterilisers` swaps in a small set of products and returns the one section
 * built from them, which the first and last tests examine. The test of names uses the real product
 * list instead.
 */
import { translate } from '@/config/i18n/translate'
import { product_list } from '@/config/products/productList'
import type { IProduct } from '@/config/products/types'
import { settings } from '@/config/settings'
import { getProductNameFromConfig, productService } from '@/services/products/productService'
import { findProducts, readCatalogue } from './catalogue'

const { twinChamberT90 } = settings.products

/**
 * Filled by `sterilisers` before the catalogue is read. The mock below looks at it only when
 * `keysOfCategory` is called, so each test can have its own keys.
 */
let mockSterilisers: string[]
jest.mock('@/config/products/keyTables', () => ({
  ...jest.requireActual('@/config/products/keyTables'),
  // The other categories get no keys, so nothing but sterilisers can turn up as a product.
  keysOfCategory: (category: string) => (category === 'steriliser' ? mockSterilisers : []),
}))

const steriliser = (productKey: string, fields: Partial<IProduct> = {}): IProduct => ({
  productKey,
  productSecret: 's',
  name: `消毒器${productKey}`,
  englishName: `Steriliser ${productKey}`,
  ...fields,
})

/** The catalogue's section of sterilisers when these are all products. */
function sterilisers(...products: IProduct[]) {
  // Both have to be set before `readCatalogue`, which takes the products from the service and
  // sorts them by these keys. The section is sure to exist, because a category with a series is
  // kept even without tiles.
  mockSterilisers = products.map(({ productKey }) => productKey as string)
  productService.data = products
  return readCatalogue().find(({ title }) => title === '消毒柜')!
}

test('models of a series share a tile; the others have their own, unless they aren’t offered', () => {
  const twin = steriliser(twinChamberT90.productKey)
  const section = sterilisers(
    steriliser('B2'),
    twin,
    steriliser('A1'),
    steriliser('former', { disableProductList: true }),
    steriliser('of a maker', { brand: { id: 1 } }),
    steriliser('in another cloud', { m2mProtoc: 'THIRD_CLOUD' }),
    steriliser('of a family', { gid: 'family' }),
  )
  // The twin-chamber model has no tile of its own but remains in `products`, where the search
  // finds it. `toContain` compares by identity, so the record has to come through the filters
  // uncopied.
  expect(section.series?.productKeys).toContain(twin.productKey)
  expect(section.tiles.map(({ productKey }) => productKey)).toEqual(['B2', 'A1'])
  expect(section.products).toContain(twin)
})

test('in English every product has a name without Chinese characters', () => {
  const names = product_list.map((product) => getProductNameFromConfig(product, 'en'))
  // The range begins with Chinese punctuation and spans the common characters. Comparing with an
  // empty array makes a failure print the names at fault.
  expect(names.filter((name) => !name || /[\u3000-\u9fff]/.test(name))).toEqual([])
})

// The first case matches by category and so finds both. ' b2 ' shows that spaces and case don't
// matter, and '弯月' that the Chinese name is found while the language is English. Blank text finds
// nothing.
test.each([
  [translate('消毒柜'), 'zh', ['A1', 'B2']],
  [' b2 ', 'zh', ['B2']],
  ['B2', 'en', ['B2']],
  ['弯月', 'en', ['B2']],
  ['  ', 'zh', []],
  ['fridge', 'zh', []],
])('a search for "%s" in "%s" finds %j', (typed, language, keys) => {
  const section = sterilisers(
    steriliser('A1'),
    steriliser('B2', { language: { zh: { PL_PRODUCT_NAME: '弯月' } } }),
  )
  expect(findProducts([section], typed, language).map(({ product }) => product.productKey)).toEqual(keys)
})
