import type settings from '../../../settings/sandbox.json'

export type ProductName = keyof typeof settings.products
export type Category = 'pump' | 'maker' | 'steriliser' | 'steriliserMaker'

interface Entry {
  /** The list in which people find the product to add it. Without one it is only found nearby or by a code. */
  category: Category | undefined
  /** Whether releases offer the product at all. */
  isReleased: boolean
  /**
   * Stands for the product in share links. Links of a product without one open nothing. A number is never given to
   * another product; 10, 12 and 15 are those of `furtherSharedProducts` in the settings.
   */
  shareNumber: number | undefined
  /** The QR code on the appliance consists of this and the MAC. A code is never given to another product. */
  labelCode?: string
}

/** Every product in the settings, with the data from which keyTables.ts makes the app's lists. */
export const productTable: Record<ProductName, Entry> = {
  pumpK8: { category: 'pump', isReleased: false, shareNumber: 3, labelCode: '003' },
  pumpR86: { category: 'pump', isReleased: true, shareNumber: 11, labelCode: '007' },
  pump6397W: { category: 'pump', isReleased: true, shareNumber: 7, labelCode: '006' },
  pump75: { category: 'pump', isReleased: true, shareNumber: 5, labelCode: '004' },
  pumpWearable: { category: undefined, isReleased: false, shareNumber: undefined },
  testProduct: { category: undefined, isReleased: false, shareNumber: undefined },
  pump6396W: { category: 'pump', isReleased: true, shareNumber: 6, labelCode: '005' },
  pump64: { category: 'pump', isReleased: true, shareNumber: 1, labelCode: '002' },
  makerN75: { category: 'maker', isReleased: true, shareNumber: 8 },
  steriliserH86: { category: 'steriliser', isReleased: true, shareNumber: 2 },
  makerN64: { category: 'maker', isReleased: true, shareNumber: 4 },
  makerN86pro: { category: 'maker', isReleased: true, shareNumber: 14 },
  steriliserH66: { category: 'steriliser', isReleased: true, shareNumber: 13 },
  steriliserH75: { category: 'steriliser', isReleased: true, shareNumber: 18 },
  twinChamberT90: { category: 'steriliser', isReleased: true, shareNumber: 16 },
  twinChamberT96: { category: 'steriliser', isReleased: true, shareNumber: 20 },
  steriliserMakerC98: { category: 'steriliserMaker', isReleased: true, shareNumber: 19 },
  makerN66: { category: 'maker', isReleased: false, shareNumber: 0 },
  steriliserMakerC90: { category: undefined, isReleased: false, shareNumber: 17 },
  warmerW60: { category: undefined, isReleased: false, shareNumber: 9 },
}
