import { translateIfKey } from '@/config/i18n/translate'
import { productI18n } from '../products/productI18n'

/** A text of a product's widgets: the product's own, else the app's. */
export function widgetText(productKey: string, key = '') {
  const own = productI18n(key, productKey)
  return own === key ? translateIfKey(key) : own
}
