import { type Ref, useImperativeHandle, useRef } from 'react'
import { type ChartHandle, ChartView, type EchartsProps } from '@/components/charts/Echarts'
import { settings } from '@/config/settings'

export type KitChartHandle = Pick<ChartHandle, 'setOption' | 'clear' | 'getImage'>

interface ChartProps
  extends Omit<EchartsProps, 'ref' | 'option' | 'onTooltipPress' | 'onModeEdit' | 'hideTip'> {
  ref?: Ref<KitChartHandle>
  option?: unknown
  /** Without `option`, `xAxis` and the series in `echartData` make a chart with a plain value axis. */
  xAxis?: unknown
  echartData?: unknown
}

/** An ECharts chart, from a whole `option` or from an x axis and its series. */
export function Chart({ ref, option, xAxis, echartData, height = 300, ...props }: ChartProps) {
  const view = useRef<ChartHandle>(null)
  useImperativeHandle(
    ref,
    () => ({
      setOption: (...args) => view.current?.setOption(...args),
      clear: () => view.current?.clear(),
      getImage: (callback) => view.current?.getImage(callback),
    }),
    [],
  )
  return (
    <ChartView
      {...props}
      ref={view}
      library={settings.charts.panelKit}
      full={false}
      height={height}
      option={option ?? { xAxis, series: echartData, yAxis: { type: 'value' } }}
    />
  )
}
