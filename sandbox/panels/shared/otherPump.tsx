import type { Product } from '../parts/madeUp.ts'
import asleep from '../pumpR86/files/img/asleep.png'
import { forApp, pumpPanel } from '../pumpR86/index.tsx'

/** A pump that is used like the others; its card shows the product's own picture. */
export const otherPump = (product: Product) => Object.assign(pumpPanel(product, asleep), forApp)
