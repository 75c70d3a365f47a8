import { settings } from '@/config/settings'

const { pumpK8, pumpR86, pump6397W, pump75, pump6396W, pump64 } = settings.products

/** Breast pumps that are hard to tell apart: a search for one of them shows all. */
export const breastPumpPks = [pumpK8, pumpR86, pump6397W, pump75, pump6396W, pump64].map(
  ({ productKey }) => productKey,
)
