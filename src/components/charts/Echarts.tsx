import { type ReactElement, type Ref, useEffect, useImperativeHandle, useMemo, useRef, useState } from 'react'
import { View } from 'react-native'
import { useLatest } from '@/components/hooks/useLatest'
import { settings } from '@/config/settings'
import { WebPage } from '@/platform/webPage'
import type { WebPageHandle } from '@/platform/webPage/types'
import { type ChartLibrary, type ChartPageProps, chartInitScript, chartPage, scripts } from './chartPage'

export interface ChartHandle {
  /** Merges the option into the present one, unless `notMerge` is set. */
  setOption(option: unknown, notMerge?: boolean, lazyUpdate?: boolean): void
  /** Draws the present option from scratch, without remains of earlier ones. */
  reload(): void
  showTip(at?: { seriesIndex?: number; dataIndex?: number }): void
  hideTip(): void
  clear(): void
  /** Hands over the chart's picture as a data URL. A later call replaces the callback of an earlier one. */
  getImage(callback: (address: string | null) => void): void
}

export interface EchartsProps extends ChartPageProps {
  ref?: Ref<ChartHandle>
  renderLoading?: () => ReactElement
  onPress?: (event: any) => void
  /** A tap anywhere on the chart, also beside its points: that opens a tooltip, too. */
  onTap?: () => void
  onHeightLight?: (event: any) => void
  onTooltipPress?: (payload: { index: unknown }) => void
  onModeEdit?: (payload: { index: unknown }) => void
  /** Called when a touch on the chart has ended, which hides the tooltip. */
  hideTip?: (payload: { dataIndex?: number; seriesIndex?: number }) => void
}

interface ChartWebMessage {
  types: string
  payload?: string
}

/** Undefined for a text that is no JSON. */
function parse(json = 'null'): any {
  try {
    return JSON.parse(json)
  } catch {
    return undefined
  }
}

interface ChartViewProps extends EchartsProps {
  library: ChartLibrary
  /** Also reports ended touches, and the functions that the HTML of tooltips calls. */
  full: boolean
}

export function ChartView({ ref, library, full, renderLoading, ...props }: ChartViewProps) {
  const { width, height = 400, backgroundColor = '#00000000' } = props
  const page = useRef<WebPageHandle>(null)
  const html = useMemo(() => chartPage(library), [library])
  const run = (script: string) => page.current?.run(script)

  const pageProps = { option: props.option, width, height, backgroundColor }
  const size = `${width} ${height} ${backgroundColor}`
  const drawnSize = useRef<string>(undefined)
  // The page draws the first option by its start script; each later rendering sends it the present one.
  useEffect(() => {
    if (drawnSize.current !== undefined) {
      if (drawnSize.current !== size) run(scripts.resize(pageProps))
      run(scripts.setOption(pageProps.option, false, false))
    }
    drawnSize.current = size
  })

  const [image, setImage] = useState<ChartWebMessage>()
  const imageCallback = useRef<(address: string | null) => void>(undefined)
  useEffect(() => {
    if (image) imageCallback.current?.(image.payload || null)
  }, [image])

  const latest = useLatest(props)
  const handle = useMemo<ChartHandle>(
    () => ({
      setOption: (option, notMerge = false, lazyUpdate = false) =>
        run(scripts.setOption(option, notMerge, lazyUpdate)),
      reload: () => latest.current.option && handle.setOption(latest.current.option, true),
      showTip: ({ seriesIndex = 0, dataIndex = 0 } = {}) => run(scripts.showTip(seriesIndex, dataIndex)),
      hideTip: () => run(scripts.hideTip),
      clear: () => run(scripts.clear),
      getImage(callback) {
        imageCallback.current = callback
        run(scripts.getImage)
      },
    }),
    [],
  )
  useImperativeHandle(ref, () => handle, [])

  const onMessage = (text: string) => {
    const message: ChartWebMessage | undefined = parse(text)
    if (message?.types === 'GET_IMAGE') return setImage(message)
    const payload = parse(message?.payload)
    if (!message || payload === undefined) return
    switch (message.types) {
      case 'ON_PRESS':
        return props.onPress?.(payload)
      case 'ON_TAP':
        return props.onTap?.()
      case 'ON_HIGHTLIGHT':
        return props.onHeightLight?.(payload)
      case 'ON_TOOLTIP':
        return props.onTooltipPress?.(payload)
      case 'ON_MODE_EDIT':
        return props.onModeEdit?.(payload)
      case 'ON_TOUCH_END':
        handle.hideTip()
        return props.hideTip?.(payload)
    }
  }

  return (
    <View style={{ flexDirection: 'row', width }}>
      {/* Some Android phones leave a web view blank unless it is a little see-through. */}
      <View style={{ flex: 1, height, backgroundColor, opacity: full ? 0.99 : 1 }}>
        <WebPage
          ref={page}
          html={html}
          startScript={chartInitScript(pageProps, full)}
          scalesPageToFit={full}
          renderLoading={renderLoading}
          onMessage={onMessage}
        />
      </View>
    </View>
  )
}

/**
 * A chart. The functions of its option (formatters) begin with 'show source' and end their statements with
 * semicolons: they go into the page as text. Downloaded panels use it: its properties keep their names and meanings.
 */
export const Echarts = (props: EchartsProps) => (
  <ChartView {...props} library={settings.charts.library} full />
)
