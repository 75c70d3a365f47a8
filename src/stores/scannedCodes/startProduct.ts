import { translate } from '@/config/i18n/translate'
import { goToConfig } from '@/services/onboarding/routing'
import { isGPRS, isNB, isThirdCloud } from '@/services/products/abilities'
import { getConfigNetworkConfig } from '@/services/products/productLists'
import { getItemForPk } from '@/services/products/productService'
import { Toast } from '@/services/toast'
import type { Scan } from './qrDispatcher'

/** Starts the setup of an appliance of this product. */
export function startProduct(productKey: string, { success, fail }: Scan, tellUnknown: () => void) {
  const product = getItemForPk(productKey)
  if (product && !isThirdCloud(product) && !isGPRS(product) && !isNB(product)) {
    // Called first, so that the calling page closes before the next one opens.
    success?.()
    void goToConfig({ item: getConfigNetworkConfig(product) })
    return
  }
  if (!product) tellUnknown()
  else if (isThirdCloud(product)) Toast.info(translate('PRODUCT_DO_NOT_NEED_CONFIG_2'))
  else Toast.info(translate('PRODUCT_DO_NOT_NEED_CONFIG'))
  fail?.()
}
