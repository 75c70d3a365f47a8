// Look-ups that also find products whose record covers several keys.
import { getLanguageConfig } from '@/config/templateAccess'
import { getConfig } from './productService'

export { getLanguageConfig }

const position = (keys: string | string[], productKey: string) => [keys].flat().indexOf(productKey)

/** Like `getItemForPk`, but also finds a record whose `productKey` is a list with this key in it. */
export const getItemCoveringPk = (productKey: string) =>
  getConfig().find((product) => position(product.productKey, productKey) >= 0) ?? null

/** Of two records with this key the later one counts. */
export function getProductSecret(productKey: string): string | null {
  const product = getConfig()
    .filter((entry) => position(entry.productKey, productKey) >= 0)
    .at(-1)
  if (!product) return null
  return [product.productSecret].flat()[position(product.productKey, productKey)]
}

export const getProductKeys = () => getConfig().flatMap(({ productKey }) => productKey)
export const getProductSecrets = () => getConfig().flatMap(({ productSecret }) => productSecret)

export const getSceneDataPointConfig = (productKey: string, name: string) =>
  getItemCoveringPk(productKey)
    ?.templateConfig?.featureList?.filter((point) => point.name === name)
    .at(-1) ?? {}

/** Path of the page of a product's web panel. */
export function searchTemplateUrl(productKey: string) {
  const product = getItemCoveringPk(productKey)
  return product ? `./template/${product.templateId}/index.html` : ''
}
