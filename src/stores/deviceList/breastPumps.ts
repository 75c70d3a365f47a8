import { settings } from '@/config/settings'

const { pumpK8, pumpR86, pump6397W, pump75, pump6396W, pump64 } = settings.products

/** Pumps that are added alike. */
export const breastPumpPks = [pumpK8, pumpR86, pump6397W, pump75, pump6396W, pump64].map(
  ({ productKey }) => productKey,
)
