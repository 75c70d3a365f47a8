/*
 * Answers what a product can do, from the flags and protocol in its record. The checks that take a
 * record accept undefined, so the result of a `getItemForPk` lookup can be passed on directly.
 * Broader checks build on narrower ones: adding over BLE requires BLE control, which in turn rests
 * on the adapter or the protocol. The functions near the end ask the same questions of the whole
 * list from `getConfig`.
 */
import type { IProduct } from '@/config/products/types'
import { getConfig, getItemForPk } from './productService'

/**
 * Both template flags must be set for 'H5'; an unknown key gives 'RN'.
 */
export function getTemplateType(productKey: string) {
  const product = getItemForPk(productKey)
  return product?.templateIsRnVersion && product.templateIsAppletVersion ? 'H5' : 'RN'
}

export const getCmdLimitProduct = (productKey?: string) => getItemForPk(productKey)?.sendCmdLinit
export const getConfigSupportShare = (product?: IProduct) => product?.supportDeviceShare
export const getConfigSupportShareFromPK = (productKey: string) =>
  getConfigSupportShare(getItemForPk(productKey))

export const isBLE = (product?: IProduct) => product?.m2mProtoc === 'BLE'
export const isWifi = (product?: IProduct) => product?.m2mProtoc === 'WIFI'
export const isGPRS = (product?: IProduct) => product?.m2mProtoc === 'CELLULAR'
export const isNB = (product?: IProduct) => product?.m2mProtoc === 'NBIOT'
export const isThirdCloud = (product?: IProduct) => product?.m2mProtoc === 'THIRD_CLOUD'

const isMesh = (product?: IProduct) => product?.m2mProtoc === 'MESH'
export const isMeshGateway = (product?: IProduct) => isMesh(product) && isGateway(product)
export const isMeshSubDevice = (product?: IProduct) =>
  isMesh(product) && Boolean(product?.isGatewaySubdeviceProduct)
export const isGateway = (product?: IProduct) => Boolean(product?.isGatewayProduct)

const hasWifiAndBle = (product?: IProduct) => product?.usingAdapter === 'QenAdapterWifiBle'

export const isSupportWIFIControl = (product?: IProduct) =>
  isGPRS(product) || isNB(product) || isWifi(product)
/**
 * With the combined adapter a missing `supportBleControl` counts as yes and only an explicit false
 * switches it off. For the protocol 'BLE' that flag isn't consulted.
 */
export const isSupportBLEControl = (product?: IProduct) =>
  (hasWifiAndBle(product) && product?.supportBleControl !== false) || isBLE(product)
export const isSupportBLEAdd = (product?: IProduct) =>
  isSupportBLEControl(product) && product?.supportBleAdd !== false
export const isBTWifiConfig = (product?: IProduct) => product?.networkConfigType?.includes('BT_WIFI') ?? false
export const isSupportBLEConfig = (product?: IProduct) => isBTWifiConfig(product) && hasWifiAndBle(product)
export const isSupportPasswordVerify = (product?: IProduct) => product?.passwordVerify === true
/**
 * Only an explicit false rules this out; a missing flag, and even a missing product, gives true.
 */
export const isSupportTransfer = (product?: IProduct) => product?.supportTransfer !== false

export const haveBleAddProduct = () => getConfig().some(isSupportBLEAdd)
export const haveSupportBLEConfig = () => getConfig().some(isSupportBLEConfig)
/**
 * True as soon as one product has another protocol than 'BLE'; false for an empty list.
 */
export const noOnlyBleAddProduct = () => getConfig().some((product) => !isBLE(product))
export const supportBleControl = (productKeys: string[] = []) =>
  getConfig().some(
    (product) => productKeys.includes(product.productKey as string) && isSupportBLEControl(product),
  )
