import settings from '../../settings/sandbox.json' with { type: 'json' }
import type { IProduct } from '../../src/config/products/types.ts'
import type { Model } from './appliance.ts'
import { models } from './models.ts'

const { warmerW60 } = settings.products

/** Products that came after the app's own table: a phone learns of one by scanning its code. */
export const laterProducts: { model: Model; record: Partial<IProduct> }[] = [
  {
    model: {
      ...models.warmerW60,
      productKey: '5d1f3b7c9e2a4806b1c7d9e3f5a20864',
      name: { zh: '暖奶摇奶器W80', en: 'Bottle warmer W80' },
    },
    record: {
      productSecret: 'c2b4a6988e7d6f5041322314a5b6c7d8',
      usingAdapter: 'QenAdapterWifiBle',
      softAPSSIDPrefix: 'TAVEMI-',
      moduleType: [4],
      powerAttr: 'switch',
      useOtherProductTemplate: warmerW60.productKey,
      icon: '/pictures/products/warmerW60.png',
      offlineIcon: '/pictures/products/warmerW60-offline.png',
    },
  },
]
