/*
 * Gives the monthly chart the sums of all milk, by default 200 high.
 */
import { MonthlyChart, type MonthlyChartProps } from './MonthlyChart'
import { volumeOf } from './months'

export const MonthlyVolumeChart = ({ year = new Date().getFullYear(), height = 200 }: MonthlyChartProps) => (
  <MonthlyChart ask={volumeOf} year={year} height={height} />
)
