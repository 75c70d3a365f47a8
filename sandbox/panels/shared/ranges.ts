/*
 * Limits, step and unit for setting the water's temperature and amount.
 */
import type { Range } from '../parts/rows.tsx'

export const TEMPERATURE: Range = { min: 37, max: 95, step: 1, unit: '°' }
export const AMOUNT: Range = { min: 30, max: 500, step: 10, unit: ' ml' }
