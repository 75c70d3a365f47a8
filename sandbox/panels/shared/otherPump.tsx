import type { Product } from '../parts/demoAppliance.ts'
import asleep from '../pumpR86/files/img/asleep.png'
import { appExports, pumpPanel } from '../pumpR86/index.tsx'

/** The same panel for another pump, whose card shows the product's own picture. */
export const otherPump = (product: Product) => Object.assign(pumpPanel(product, asleep), appExports)
