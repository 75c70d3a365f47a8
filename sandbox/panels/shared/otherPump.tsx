import type { Product } from '../parts/madeUp.ts'
import asleep from '../pumpR86/files/img/asleep.png'
import { forApp, pumpPanel } from '../pumpR86/index.tsx'

/** The same panel for another pump, whose card shows the product's own picture. */
export const otherPump = (product: Product) => Object.assign(pumpPanel(product, asleep), forApp)
