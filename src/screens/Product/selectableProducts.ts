import type { IProduct } from '@/config/products/types'
import { isThirdCloud } from '@/services/products/abilities'
import { getGroupConfig } from '@/services/products/productLists'
import { getConfig } from '@/services/products/productService'

/** Products that have no other brand and use no other maker's cloud. */
export const ownProducts = () => getConfig().filter((product) => !isThirdCloud(product) && !product.brand)

/** One product for each family (`gid`), without those hidden from lists. */
export const selectableProducts = (products: IProduct[]) =>
  getGroupConfig(products).filter(({ disableProductList }) => !disableProductList)
