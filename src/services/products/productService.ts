import { correctProduct, getProductLanguageJson } from '@/config/products/correctProduct'
import { productionKeys, remoteExpPks } from '@/config/products/keyTables'
import { product_list } from '@/config/products/productList'
import type { IProduct, SceneTaskItem } from '@/config/products/types'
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

/** The list of active products: those that ship with the app, overlaid by those that came later. */
export class ProductConfigService {
  readonly appProducts = product_list
  /** Whoever asks before `init` has ended finds the whole table. */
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
    writeCache(cache).catch((error) => console.warn('The product could not be kept.', error))
  }

  async addProduct(record: IProduct) {
    const product = correctProduct(record, getLanguageConfig())
    put(this.data, product)
    await this.updateCacheProduct(product)
    ports.updateDevicesTemplate()
  }

  getItemForPk = (productKey?: string) => this.data.find((product) => product.productKey === productKey)

  getConfig = () => this.data

  /** A product without a name in this language goes by its English name, else by that of its model. */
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

/** Products that can't be read again are fetched anew: the app starts without them. */
async function readCache(): Promise<IProduct[]> {
  try {
    const stored = JSON.parse((await storage.getItem(CACHE_KEY)) || '[]')
    return Array.isArray(stored) ? stored.filter((product) => product?.productKey) : []
  } catch (error) {
    console.warn('The kept products can’t be read.', error)
    return []
  }
}

async function writeCache(cache: IProduct[]) {
  const text = JSON.stringify(cache)
  try {
    await storage.setItem(CACHE_KEY, text)
  } catch {
    // A file that can't be read can't be changed either, only begun anew.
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

const present = <T>(value: T | undefined): value is T => value !== undefined

/** The product whose panel serves this one: its own, or the one that it borrows from. */
export const panelProductOf = <T extends IProduct | null | undefined>(product: T) =>
  getItemForPk(product?.useOtherProductTemplate) ?? product

// --- Lists of products

export const getProductsConfig = (productKeys?: string[]) =>
  (productKeys ?? []).map(getItemForPk).filter(present)

/** One entry a family, and every product that has none. */
export const getGroupConfig = (products = getConfig()) =>
  products.filter(({ gid, mainGroup }) => !gid || mainGroup)

export const getGroupAndExpConfig = (products = getConfig()) =>
  products.filter((product) => {
    if (!product) return false
    if (product.gid || product.expId) return product.mainGroup
    return !product.isFromRemote || remoteExpPks.includes(product.productKey as string)
  })

export const getGroupProductWithID = (product: IProduct) =>
  product.gid ? getConfig().filter(({ gid }) => gid === product.gid) : [product]

/** The record from which onboarding starts: a family begins with its main member. */
export function getConfigNetworkConfig(product: IProduct): IProduct {
  const family = getGroupProductWithID(product)
  return (family.length > 1 && family.find(({ mainGroup }) => mainGroup)) || product
}

export function getAllSupportGroupConfig(productKey: string) {
  const product = getItemForPk(productKey)
  if (!product?.gid) return [productKey]
  return getGroupProductWithID(product)
    .filter(({ supportGroup }) => supportGroup === true)
    .map((member) => member.productKey)
}

/** The product with the most features; the earlier one when equal. */
export function getPriorityProduct(productKeys: string[]): string {
  let best = ''
  let most = 0
  for (const product of getProductsConfig(productKeys)) {
    const features = product.templateConfig?.featureList ?? []
    const count = features.filter(
      ({ isActive, isFeatureCount }) => isActive && isFeatureCount !== false,
    ).length
    if (count > most) {
      most = count
      best = [product.productKey].flat()[0]
    }
  }
  return best
}

const complete = () => getConfig().filter(({ productKey, productSecret }) => productKey && productSecret)

export const getProductKeys = () => complete().flatMap(({ productKey }) => productKey)
export const getProductSecrets = () => complete().flatMap(({ productSecret }) => productSecret)
export const getStartAppProductInfo = () =>
  complete().map(({ productKey, productSecret }) => ({ productKey, productSecret }))

// --- Brands

export interface Brand {
  id: string
  name?: string
  products: IProduct[]
  [field: string]: any
}

export function getAllBrand(language = 'en'): Brand[] {
  // Keys of an object come in the wanted order: numbers first, rising, then the others as they were met.
  const brands: Record<string, Brand> = {}
  for (const product of getConfig()) {
    const { brand } = product
    if (brand?.id === undefined || brand.id === null || brand.id === '') continue
    const id = String(brand.id)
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

export const getBrand = ({ brandID, languageKey = 'en' }: { brandID: unknown; languageKey?: string }) =>
  getAllBrand(languageKey).find(({ id }) => id === brandID)

// --- Questions about one product

export function getTemplateType(productKey: string) {
  const product = getItemForPk(productKey)
  return product?.templateIsRnVersion && product.templateIsAppletVersion ? 'H5' : 'RN'
}

export const getCmdLimitProduct = (productKey?: string) => getItemForPk(productKey)?.sendCmdLinit
export const getConfigSupportShare = (product?: IProduct) => product?.supportDeviceShare
export const getConfigSupportShareFromPK = (productKey: string) =>
  getConfigSupportShare(getItemForPk(productKey))

export const isBLE = (product?: IProduct) => product?.m2mProtoc === 'BLE'
export const isWifi = (product?: IProduct) => product?.m2mProtoc === 'WIFI'
export const isGPRS = (product?: IProduct) => product?.m2mProtoc === 'CELLULAR'
export const isNB = (product?: IProduct) => product?.m2mProtoc === 'NBIOT'
export const isThirdCloud = (product?: IProduct) => product?.m2mProtoc === 'THIRD_CLOUD'

const isMesh = (product?: IProduct) => product?.m2mProtoc === 'MESH'
export const isMeshGateway = (product?: IProduct) => isMesh(product) && isGateway(product)
export const isMeshSubDevice = (product?: IProduct) =>
  isMesh(product) && Boolean(product?.isGatewaySubdeviceProduct)
export const isGateway = (product?: IProduct) => Boolean(product?.isGatewayProduct)

const hasWifiAndBle = (product?: IProduct) => product?.usingAdapter === 'QenAdapterWifiBle'

export const isSupportWIFIControl = (product?: IProduct) =>
  isGPRS(product) || isNB(product) || isWifi(product)
export const isSupportBLEControl = (product?: IProduct) =>
  (hasWifiAndBle(product) && product?.supportBleControl !== false) || isBLE(product)
export const isSupportBLEAdd = (product?: IProduct) =>
  isSupportBLEControl(product) && product?.supportBleAdd !== false
export const isBTWifiConfig = (product?: IProduct) => product?.networkConfigType?.includes('BT_WIFI') ?? false
export const isSupportBLEConfig = (product?: IProduct) => isBTWifiConfig(product) && hasWifiAndBle(product)
export const isSupportPasswordVerify = (product?: IProduct) => product?.passwordVerify === true
export const isSupportTransfer = (product?: IProduct) => product?.supportTransfer !== false

export const haveBleAddProduct = () => getConfig().some(isSupportBLEAdd)
export const haveSupportBLEConfig = () => getConfig().some(isSupportBLEConfig)
export const noOnlyBleAddProduct = () => getConfig().some((product) => !isBLE(product))
export const supportBleControl = (productKeys: string[] = []) =>
  getConfig().some(
    (product) => productKeys.includes(product.productKey as string) && isSupportBLEControl(product),
  )

// --- Scenes

export const isAlertOrFaultSceneItem = ({ type }: Pick<SceneTaskItem, 'type'>) =>
  type === 'alert' || type === 'fault'

interface TaskSource {
  productItem?: IProduct
  /** Its panel, or the one that it borrows. */
  templateComp?: {
    getSceneTaskTypes?: (templateConfig: IProduct['templateConfig']) => SceneTaskItem[]
  } | null
}

/** All that scenes can do with a product: its own list, else its panel's. */
export function getSceneTasks({ productItem, templateComp }: TaskSource): SceneTaskItem[] {
  const own = productItem?.scene?.taskTypes
  if (own?.length) return own
  try {
    return templateComp?.getSceneTaskTypes?.(productItem?.templateConfig) ?? []
  } catch (error) {
    console.warn('A panel failed to tell its tasks.', error)
    return []
  }
}

/** The alarms and faults of a product that can start a scene. */
export const getAlertTaskTypes = (source: TaskSource) =>
  getSceneTasks(source).filter((item) => isAlertOrFaultSceneItem(item) && item.support?.includes('condition'))
