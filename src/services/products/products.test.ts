/*
 * Tests the product list and the lookups, brands, families and scene tasks built on it. Most tests
 * use the shared `productService`, whose `data` some replace or extend; others create a new
 * `ProductConfigService` to imitate a fresh start of the app. Both kinds share the file storage,
 * so storage and memory are reset before each test.
 */
import { product_list } from '@/config/products/productList'
import type { IProduct } from '@/config/products/types'
import { settings } from '@/config/settings'
import { keyValue } from '@/platform/keyValue'
import { FileStorage } from '../FileStorage'
import { isBTWifiConfig, isSupportBLEConfig } from './abilities'
import { getAllBrand, getBrand } from './brands'
import * as lookups from './ProductLookups'
import { getAllSupportGroupConfig, getConfigNetworkConfig, getPriorityProduct } from './productLists'
import { cacheUpdateAtKey, ProductConfigService, productService } from './productService'
import { getAlertTaskTypes } from './sceneTasks'

const key = (name: keyof typeof settings.products) => settings.products[name].productKey
const product = (fields: Partial<IProduct>): IProduct => ({ productKey: 'k', productSecret: 's', ...fields })

/**
 * Jest moves `jest.mock` above the imports and lets its factory refer to outer variables only if
 * their names start with `mock`.
 */
let mockProduction = false
jest.mock('../serviceManager', () => ({
  // A getter, so that each check in the service sees the current value and a test can switch it
  // after the import.
  get isProd() {
    return mockProduction
  },
}))

beforeEach(async () => {
  await new FileStorage('products').clear()
  // A copy, because tests push into `data` and would otherwise change the shipped list for those
  // that follow.
  productService.data = [...product_list]
  productService.cacheProducts = undefined
  mockProduction = false
})

test('a release offers only the listed products, also among those loaded later', async () => {
  mockProduction = true
  const service = new ProductConfigService()
  // `init` hasn't run yet, so the service still holds all built-in products, including those that
  // a release leaves out.
  expect(service.getItemForPk(key('pumpK8'))).toBeDefined()
  // This runs `init`, which filters the built-in products and the loaded one alike.
  await service.updateCacheProducts([product({ productKey: 'unknown' })])
  expect(service.getItemForPk('unknown')).toBeUndefined()
  expect(service.getItemForPk(key('pumpK8'))).toBeUndefined()
  expect(service.getItemForPk(key('pumpR86'))).toBeDefined()
})

test('remote products overlay the built-in ones and outlive a restart', async () => {
  const remote = product({ productKey: key('makerN75'), name: 'renewed' })
  await productService.updateCacheProducts([remote, product({ productKey: 'new', name: 'new' })])
  // This record has no `name`: the one from the first update must survive the merge, as must
  // `isFromRemote`, which is set only when a product is new to the cache.
  await productService.updateCacheProducts([product({ productKey: 'new', gid: '9' })])
  const restarted = new ProductConfigService()
  await restarted.init()
  // An overlaid product keeps its place in the list, and a new one goes to the end.
  expect(restarted.data.map(({ name }) => name)).toEqual([
    ...product_list.map(({ name }) => (name === '智能泡奶机N75' ? 'renewed' : name)),
    'new',
  ])
  expect(restarted.getItemForPk('new')).toMatchObject({ name: 'new', gid: '9', isFromRemote: true })
  expect(Number(await keyValue.getItem(cacheUpdateAtKey))).toBeGreaterThan(0)
})

test('an unreadable cache doesn’t stop the start, and is replaced with the next product', async () => {
  // Only the first read fails. `readCache` turns that into an empty list, so the start goes on
  // with the built-in products.
  const getItem = jest.spyOn(FileStorage.prototype, 'getItem').mockRejectedValueOnce(new Error('unreadable'))
  const warn = jest.spyOn(console, 'warn').mockImplementation()
  await productService.init()
  expect(productService.data).toHaveLength(product_list.length)
  await productService.addProduct(product({ name: 'added' }))
  // The added record names no network mode; 'SOFT_AP' comes from `correctProduct`, through which
  // `addProduct` passes each record.
  expect(productService.getItemForPk('k')).toMatchObject({ name: 'added', networkConfigType: ['SOFT_AP'] })
  getItem.mockRestore()
  warn.mockRestore()
})

test('a record with several keys is found by each, and its secret by the key’s place', () => {
  productService.data.push(product({ productKey: ['a', 'b'], productSecret: ['secret a', 'secret b'] }))
  expect(lookups.getItemCoveringPk('b')).toMatchObject({ productKey: ['a', 'b'] })
  expect(lookups.getProductSecret('b')).toBe('secret b')
  // `getItemForPk` compares the whole `productKey`, so one key out of a list doesn't match;
  // `getItemCoveringPk` is there for that.
  expect(productService.getItemForPk('b')).toBeUndefined()
  expect([lookups.getItemCoveringPk('c'), lookups.getProductSecret('c')]).toEqual([null, null])
})

test('names are in the requested language, else in English', () => {
  const name = (language: string, experience?: boolean) =>
    productService.getProductName(key('pumpR86'), language, experience)
  expect([name('zh-Hant'), name('zh', true), name('en')]).toEqual([
    '轻韵®吸奶器86系列',
    '轻韵®吸奶器86系列',
    'Breast Pump 86 Series',
  ])
  expect(productService.getProductName('unknown', 'zh')).toBe('')
})

test('a family is set up through its first main member', () => {
  expect(getConfigNetworkConfig(productService.getItemForPk(key('pump6396W'))!).name).toBe(
    '轻韵®吸奶器75系列',
  )
  // No member of this family has `supportGroup` set, so even the requested product is missing from
  // the result.
  expect(getAllSupportGroupConfig(key('pump6396W'))).toEqual([])
  expect(getAllSupportGroupConfig(key('pumpR86'))).toEqual([key('pumpR86')])
})

test('products without network modes count as having none', () => {
  const pump = productService.getItemForPk(key('pumpR86'))
  // The result must be false and not undefined, which `?? false` ensures when the list of modes or
  // the product is missing.
  expect([isBTWifiConfig(pump), isSupportBLEConfig(pump), isBTWifiConfig(undefined)]).toEqual([
    false,
    false,
    false,
  ])
})

test('the product with the most features wins, the earlier of equals', () => {
  const feature = (isFeatureCount?: boolean) => ({ isActive: true, isFeatureCount }) as never
  const withFeatures = (productKey: string, ...featureList: never[]) =>
    product({ productKey, templateConfig: { featureList } })
  productService.data = [
    withFeatures('two', feature(), feature()),
    withFeatures('also two', feature(), feature(), feature(false)),
    withFeatures('none'),
  ]
  // The order of the keys passed in decides the tie, not that of `data`, where 'two' comes first.
  expect(getPriorityProduct(['also two', 'two'])).toBe('also two')
  // A count of 0 never beats the initial 0, and the unknown key is skipped.
  expect(getPriorityProduct(['none', 'unknown'])).toBe('')
})

test('brands are sorted by number, then in the order of the products', () => {
  const of = (id: string | number) =>
    product({ productKey: `of ${id}`, brand: { id, name: 'B' }, language: { zh: { B: `Brand ${id}` } } })
  // Added as 12, x, 3, 12. Integer-like keys of an object come first in ascending order, hence 3,
  // 12, x, with two products under 12.
  productService.data = [of(12), of('x'), of(3), of(12)]
  expect(getAllBrand('zh').map(({ id, name, products }) => [id, name, products.length])).toEqual([
    ['3', 'Brand 3', 1],
    ['12', 'Brand 12', 2],
    ['x', 'Brand x', 1],
  ])
  expect(getBrand({ brandID: 3 })).toBeUndefined()
  expect(getBrand({ brandID: '3' })?.products).toHaveLength(1)
})

test('alarms that can start a scene come from the product, else from its panel', () => {
  const item = (type: string, ...support: string[]) => ({ name: type, type, support })
  const templateComp = { getSceneTaskTypes: () => [item('fault', 'condition'), item('alert', 'result')] }
  // The product's own list is empty, so the panel's is used; its 'alert' is dropped because it
  // supports only 'result'.
  expect(getAlertTaskTypes({ productItem: product({ scene: { taskTypes: [] } }), templateComp })).toEqual([
    item('fault', 'condition'),
  ])
  const own = product({ scene: { taskTypes: [item('bool', 'condition'), item('alert', 'condition')] } })
  // Once the product has tasks of its own, the panel's 'fault' is no longer considered. 'bool' can
  // be a condition but is neither alert nor fault.
  expect(getAlertTaskTypes({ productItem: own, templateComp })).toEqual([item('alert', 'condition')])
  expect(getAlertTaskTypes({ productItem: product({}) })).toEqual([])
})
