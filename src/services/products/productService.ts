import { productionKeys } from '@/config/products/keyTables'
import { product_list } from '@/config/products/productList'
import { getProductLanguageJson } from '@/config/products/productTexts'
import type { IProduct } from '@/config/products/types'
import { getLanguageConfig } from '@/config/templateAccess'
import { keyValue } from '@/platform/keyValue'
import { FileStorage } from '../FileStorage'
import { ports } from '../ports'
import { isProd } from '../serviceManager'

const CACHE_KEY = 'cacheProducts_new'
export const cacheUpdateAtKey = 'productCongfiUpdateAt_new'

const storage = new FileStorage('products')

type Named = Pick<IProduct, 'name' | 'englishName' | 'language'>

const isSameProduct = (a: IProduct, b: IProduct) => String(a.productKey) === String(b.productKey)

/** Replaces the record of the same product in its place, or appends the new one. */
function put(list: IProduct[], product: IProduct) {
  const place = list.findIndex((entry) => isSameProduct(entry, product))
  if (place < 0) list.push(product)
  else list[place] = product
}

const isOffered = ({ productKey, productSecret }: IProduct) =>
  Boolean(productKey?.length && productSecret?.length) &&
  (!isProd || productionKeys.includes(productKey as string))

/** The app's list of products: those that ship with it, replaced and extended by those that were loaded later. */
export class ProductConfigService {
  readonly appProducts = product_list
  /** Until `init` has ended, this holds all products that ship with the app. */
  data: IProduct[] = [...product_list]
  cacheProducts: IProduct[] | undefined

  async init() {
    const products = [...this.appProducts]
    for (const cached of await this.getCacheProducts()) put(products, cached)
    this.data = products.filter(isOffered)
  }

  async getCacheProducts(): Promise<IProduct[]> {
    if (this.cacheProducts) return this.cacheProducts
    const stored = await readCache()
    this.cacheProducts ??= stored
    return this.cacheProducts
  }

  async updateCacheProducts(products: IProduct[]) {
    if (!products.length) return
    const cache = await this.getCacheProducts()
    for (const product of products) {
      const old = cache.find((entry) => isSameProduct(entry, product))
      put(cache, old ? { ...old, ...product } : { ...product, isFromRemote: true })
    }
    await this.init()
    await writeCache(cache)
    await keyValue.setItem(cacheUpdateAtKey, String(Date.now()))
    ports.updateDevicesTemplate()
  }

  async updateCacheProduct(product: IProduct) {
    const cache = await this.getCacheProducts()
    put(cache, product)
    writeCache(cache).catch((error) => console.warn('The product could not be stored.', error))
  }

  async addProduct(record: IProduct) {
    const { correctProduct } = await import('@/config/products/correctProduct')
    const product = correctProduct(record, getLanguageConfig())
    put(this.data, product)
    await this.updateCacheProduct(product)
    ports.updateDevicesTemplate()
  }

  getItemForPk = (productKey?: string) => this.data.find((product) => product.productKey === productKey)

  getConfig = () => this.data

  /** The product's name in this language, else its English name, else `name`. */
  getProductNameFromConfig = (product: Named | undefined, language: string, experience = false) => {
    if (!product) return ''
    const { EXP_PRODUCT_NAME, PL_PRODUCT_NAME } = getProductLanguageJson(product, language)
    return (experience && EXP_PRODUCT_NAME) || PL_PRODUCT_NAME || product.englishName || product.name
  }

  getProductName = (productKey: string, language: string, experience = false) =>
    this.getProductNameFromConfig(this.getItemForPk(productKey), language, experience)

  getProductLanguageByConfig = (product: IProduct | undefined, language: string, key: string) =>
    product ? getProductLanguageJson(product, language)[key] : ''

  getProductLanguageByPK = (productKey: string, language: string, key: string) =>
    this.getProductLanguageByConfig(this.getItemForPk(productKey), language, key)

  hasProductSupportDeviceShare = () => this.data.some((product) => product.supportDeviceShare)
}

/** The products that were loaded in earlier runs. If they can't be read, the app starts without them. */
async function readCache(): Promise<IProduct[]> {
  try {
    const stored = JSON.parse((await storage.getItem(CACHE_KEY)) || '[]')
    return Array.isArray(stored) ? stored.filter((product) => product?.productKey) : []
  } catch (error) {
    console.warn('The stored products could not be read.', error)
    return []
  }
}

async function writeCache(cache: IProduct[]) {
  const text = JSON.stringify(cache)
  try {
    await storage.setItem(CACHE_KEY, text)
  } catch {
    // An unreadable file can't be changed: it is emptied first.
    await storage.clear()
    await storage.setItem(CACHE_KEY, text)
  }
}

export const productService = new ProductConfigService()
export const {
  getItemForPk,
  getConfig,
  getProductName,
  getProductNameFromConfig,
  hasProductSupportDeviceShare,
} = productService
export const getProductLanguage = productService.getProductLanguageByPK
export const { getProductLanguageByConfig } = productService

/** The product whose panel serves this one: its own, or the one that it borrows from. */
export const panelProductOf = <T extends IProduct | null | undefined>(product: T) =>
  getItemForPk(product?.useOtherProductTemplate) ?? product
