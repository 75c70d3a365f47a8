import { settings } from '@/config/settings'

const { pumpK8, pumpR86, pump6397W, pump75, pump6396W, pump64 } = settings.products

/** Pumps that are added alike, and that get their settings again whenever they connect over Bluetooth. */
export const breastPumpPks = [pumpK8, pumpR86, pump6397W, pump75, pump6396W, pump64].map(
  ({ productKey }) => productKey,
)

const SETTINGS = [
  ...['level_1', 'level_2', 'level_3', 'level_4', 'rate_1', 'rate_2', 'rate_3'],
  ...['cuiru_time', 'xiru_time', 'naizhen_time', 'jiaozheng_time'],
]

/** The settings among a pump's last known values; nothing when none is set. */
export function pumpSettings(values: Record<string, unknown> = {}) {
  const known = SETTINGS.filter((name) => values[name])
  return known.length ? Object.fromEntries(known.map((name) => [name, values[name]])) : undefined
}
