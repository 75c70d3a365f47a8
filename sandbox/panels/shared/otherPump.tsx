import type { Product } from '../parts/madeUp.ts'
import type { Options } from '../parts/panelOf.tsx'
import asleep from '../pumpR86/files/img/asleep.png'
import { forApp, pumpPanel } from '../pumpR86/index.tsx'

/** A pump that is used like the others; its card shows the product's own picture. */
export const otherPump = (product: Product, adapt?: Options['adapt']) =>
  Object.assign(pumpPanel(product, asleep, adapt), forApp)
