/*
 * Selects products from the current list: by key, by family, by number of features, or by having
 * the data needed for a start. A family is all products with the same `gid`, and `mainGroup` marks
 * the member that stands for it. Lookups by key go through `getItemForPk`, and the family
 * functions then filter the whole list.
 */
import { remoteExpPks } from '@/config/products/keyTables'
import type { IProduct } from '@/config/products/types'
import { getConfig, getItemForPk } from './productService'

/**
 * Keeps the order of the keys and drops unknown ones, since `flatMap` removes the empty array.
 */
export const getProductsConfig = (productKeys?: string[]) =>
  (productKeys ?? []).flatMap((key) => getItemForPk(key) ?? [])

/** The main product of each family, and all products without a family. */
export const getGroupConfig = (products = getConfig()) =>
  products.filter(({ gid, mainGroup }) => !gid || mainGroup)

export const getGroupAndExpConfig = (products = getConfig()) =>
  products.filter((product) => {
    if (!product) return false
    // A product with a `gid` or an `expId` is decided by `mainGroup` alone; the remote check below
    // is not reached.
    if (product.gid || product.expId) return product.mainGroup
    return !product.isFromRemote || remoteExpPks.includes(product.productKey as string)
  })

export const getGroupProductWithID = (product: IProduct) =>
  product.gid ? getConfig().filter(({ gid }) => gid === product.gid) : [product]

/** The product record with which adding an appliance starts: for a family, that of its main product. */
export function getConfigNetworkConfig(product: IProduct): IProduct {
  const family = getGroupProductWithID(product)
  // A product that is alone in its family, or whose family has no main member, stands for itself.
  return (family.length > 1 && family.find(({ mainGroup }) => mainGroup)) || product
}

export function getAllSupportGroupConfig(productKey: string) {
  const product = getItemForPk(productKey)
  if (!product?.gid) return [productKey]
  // The result can be empty or lack the requested key, because only members with `supportGroup`
  // true remain.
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
    // The strict comparison lets the earlier product win a tie. It also means that a product with
    // no counted feature is never chosen, so the result can be ''.
    if (count > most) {
      most = count
      best = [product.productKey].flat()[0]
    }
  }
  return best
}

const completeProducts = () =>
  getConfig().filter(({ productKey, productSecret }) => productKey && productSecret)

/**
 * Records with a list of keys are flattened here, whereas `getStartAppProductInfo` keeps one entry
 * per record.
 */
export const getProductKeys = () => completeProducts().flatMap(({ productKey }) => productKey)
export const getProductSecrets = () => completeProducts().flatMap(({ productSecret }) => productSecret)
export const getStartAppProductInfo = () =>
  completeProducts().map(({ productKey, productSecret }) => ({ productKey, productSecret }))
