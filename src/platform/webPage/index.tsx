import { useImperativeHandle, useRef } from 'react'
import { WebView } from 'react-native-webview'
import type { WebPageProps } from './types'

/** A web page inside a screen; it fills its place. One of our own never scrolls. */
export function WebPage({
  ref,
  html = '',
  address,
  startScript,
  onMessage,
  onLoad,
  onError,
  renderLoading,
  scalesPageToFit = false,
}: WebPageProps) {
  const view = useRef<WebView<object>>(null)
  useImperativeHandle(ref, () => ({ run: (script) => view.current?.injectJavaScript(`${script};true`) }), [])
  return (
    <WebView<object>
      ref={view}
      source={address ? { uri: address } : { html, baseUrl: '' }}
      originWhitelist={address ? ['https://*', 'http://*'] : ['*']}
      scrollEnabled={Boolean(address)}
      scalesPageToFit={scalesPageToFit}
      injectedJavaScript={`${startScript};true`}
      onMessage={({ nativeEvent }) => onMessage?.(nativeEvent.data)}
      onLoad={onLoad}
      onError={onError}
      onHttpError={onError}
      startInLoadingState={Boolean(renderLoading)}
      renderLoading={renderLoading}
      style={{ backgroundColor: 'transparent' }}
    />
  )
}
