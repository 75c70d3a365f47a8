import type { OnboardingMode } from '@/services/onboarding/types'
import { getGroupProductWithID } from '@/services/products/productLists'

/** Keys of all products that are meant when somebody has chosen this one. */
export function keysOfFamily(mode?: OnboardingMode) {
  const product = mode?.productConfig
  if (!product) return []
  return [...getGroupProductWithID(product), { productKey: product.aggregatedProductKeys ?? [] }].flatMap(
    ({ productKey }) => productKey,
  )
}
