import { settings } from '../settings'
import shareNumbers from './shareNumbers.json'

const { products, furtherSharedProducts, remoteExperienceProducts } = settings

const keyOf = (name: keyof typeof products) => products[name].productKey

/** The only products that releases offer. */
export const productionKeys: string[] = [
  keyOf('pumpR86'),
  keyOf('pump6397W'),
  keyOf('pump75'),
  keyOf('pump6396W'),
  keyOf('pump64'),
  keyOf('makerN75'),
  keyOf('steriliserH86'),
  keyOf('makerN64'),
  keyOf('makerN86pro'),
  keyOf('steriliserH66'),
  keyOf('steriliserH75'),
  keyOf('twinChamberT90'),
  keyOf('twinChamberT96'),
  keyOf('steriliserMakerC98'),
]

/** Remote products of the experience list, in the order in which it shows them. */
export const remoteExpPks: string[] = remoteExperienceProducts

/** Products by the numbers that share links carry instead of product keys. A number must never change its product. */
export const sharePKMap: Record<string, string> = {
  10: furtherSharedProducts[0],
  12: furtherSharedProducts[1],
  15: furtherSharedProducts[2],
}
for (const [name, number] of Object.entries(shareNumbers)) {
  sharePKMap[number] = keyOf(name as keyof typeof products)
}

/** Products by the number that begins an appliance's QR code, before the MAC. It must never change its product. */
export const productCodes: Record<string, string> = {
  '002': keyOf('pump64'),
  '003': keyOf('pumpK8'),
  '004': keyOf('pump75'),
  '005': keyOf('pump6396W'),
  '006': keyOf('pump6397W'),
  '007': keyOf('pumpR86'),
}
