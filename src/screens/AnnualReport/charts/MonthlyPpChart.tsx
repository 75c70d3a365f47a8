/*
 * Gives the monthly chart the milk boost's sums, by default 160 high.
 */
import { MonthlyChart, type MonthlyChartProps } from './MonthlyChart'
import { boostOf } from './months'

export const MonthlyPpChart = ({ year = new Date().getFullYear(), height = 160 }: MonthlyChartProps) => (
  <MonthlyChart ask={boostOf} year={year} height={height} />
)
