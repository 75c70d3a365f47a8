import { settings } from '../settings'
import { type Category, type ProductName, productTable } from './productTable'

const { products, furtherSharedProducts, remoteExperienceProducts } = settings

const entries = (Object.keys(productTable) as ProductName[]).map((name) => ({
  ...productTable[name],
  productKey: products[name].productKey,
}))

/** The only products that releases offer. */
export const productionKeys = entries
  .filter(({ isReleased }) => isReleased)
  .map(({ productKey }) => productKey)

export const keysOfCategory = (wanted: Category) =>
  entries.filter(({ category }) => category === wanted).map(({ productKey }) => productKey)

/** Breast pumps that are hard to tell apart: a search for one of them shows all. */
export const breastPumpPks = keysOfCategory('pump')

/** Products from the server that `getGroupAndExpConfig` lists; it leaves out all others from there. */
export const remoteExpPks: string[] = remoteExperienceProducts

/** Product keys by the numbers that share links carry in their place. */
export const sharePKMap: Record<string, string> = {
  10: furtherSharedProducts[0],
  12: furtherSharedProducts[1],
  15: furtherSharedProducts[2],
  ...Object.fromEntries(
    entries.flatMap(({ shareNumber, productKey }) =>
      shareNumber === undefined ? [] : [[shareNumber, productKey]],
    ),
  ),
}

/** Product keys by the code with which the QR codes on some appliances begin. */
export const productCodes: Record<string, string> = Object.fromEntries(
  entries.flatMap(({ labelCode, productKey }) => (labelCode ? [[labelCode, productKey]] : [])),
)
