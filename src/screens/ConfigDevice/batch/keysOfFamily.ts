import type { OnboardingMode } from '@/services/onboarding/types'
import { getGroupProductWithID } from '@/services/products/productLists'

/** Keys of all products that the chosen one stands for. */
export function keysOfFamily(mode?: OnboardingMode) {
  const product = mode?.productConfig
  if (!product) return []
  return [...getGroupProductWithID(product), { productKey: product.aggregatedProductKeys ?? [] }].flatMap(
    ({ productKey }) => productKey,
  )
}
