import type { IProduct } from '@/config/products/types'
import { isThirdCloud } from '@/services/products/abilities'
import { getGroupConfig } from '@/services/products/productLists'
import { getConfig } from '@/services/products/productService'

/** What is under no other maker's name. */
export const ownProducts = () => getConfig().filter((product) => !isThirdCloud(product) && !product.brand)

/** One entry a family, without what isn't to be chosen. */
export const selectableProducts = (products: IProduct[]) =>
  getGroupConfig(products).filter(({ disableProductList }) => !disableProductList)
