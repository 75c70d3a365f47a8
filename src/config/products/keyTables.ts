import { settings } from '../settings'

const { products, furtherSharedProducts, remoteExperienceProducts } = settings

const keyOf = (name: keyof typeof products) => products[name].productKey

/** The only products that a finished build offers. */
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

/** Share links carry these numbers instead of product keys: a number never changes its product. */
export const sharePKMap: Record<string, string> = {
  0: keyOf('makerN66'),
  1: keyOf('pump64'),
  2: keyOf('steriliserH86'),
  3: keyOf('pumpK8'),
  4: keyOf('makerN64'),
  5: keyOf('pump75'),
  6: keyOf('pump6396W'),
  7: keyOf('pump6397W'),
  8: keyOf('makerN75'),
  9: keyOf('warmerW60'),
  10: furtherSharedProducts[0],
  11: keyOf('pumpR86'),
  12: furtherSharedProducts[1],
  13: keyOf('steriliserH66'),
  14: keyOf('makerN86pro'),
  15: furtherSharedProducts[2],
  16: keyOf('twinChamberT90'),
  17: keyOf('steriliserMakerC90'),
  18: keyOf('steriliserH75'),
  19: keyOf('steriliserMakerC98'),
  20: keyOf('twinChamberT96'),
}

/** The QR codes on some appliances begin with such a number, and the MAC follows: it never changes its product. */
export const productCodes: Record<string, string> = {
  '002': keyOf('pump64'),
  '003': keyOf('pumpK8'),
  '004': keyOf('pump75'),
  '005': keyOf('pump6396W'),
  '006': keyOf('pump6397W'),
  '007': keyOf('pumpR86'),
}
