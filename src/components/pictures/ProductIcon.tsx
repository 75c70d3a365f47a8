import { getItemForPk } from '@/services/products/productService'
import { DeviceIcon } from './SvgPicture'

/** The picture of an appliance's product, or a default one. */
export function ProductIcon({ productKey, size }: { productKey: string; size: number }) {
  const icon = getItemForPk(productKey)?.icon
  return (
    <DeviceIcon
      source={icon ? { uri: icon } : require('@/assets/images/device/default.png')}
      resizeMode="contain"
      style={{ width: size, height: size }}
    />
  )
}
