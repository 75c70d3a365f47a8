import { useImperativeHandle, useRef } from 'react'
import { WebView } from 'react-native-webview'
import type { WebPageProps } from './types'

/** A page of our own inside a screen; it fills its place and never scrolls. */
export function WebPage({
  ref,
  html,
  startScript,
  onMessage,
  renderLoading,
  scalesPageToFit = false,
}: WebPageProps) {
  const view = useRef<WebView<object>>(null)
  useImperativeHandle(ref, () => ({ run: (script) => view.current?.injectJavaScript(`${script};true`) }), [])
  return (
    <WebView<object>
      ref={view}
      source={{ html, baseUrl: '' }}
      originWhitelist={['*']}
      scrollEnabled={false}
      scalesPageToFit={scalesPageToFit}
      injectedJavaScript={`${startScript};true`}
      onMessage={({ nativeEvent }) => onMessage?.(nativeEvent.data)}
      startInLoadingState={Boolean(renderLoading)}
      renderLoading={renderLoading}
      style={{ backgroundColor: 'transparent' }}
    />
  )
}
