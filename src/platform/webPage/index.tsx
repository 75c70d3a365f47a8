import { useImperativeHandle, useRef } from 'react'
import { WebView } from 'react-native-webview'
import { appLife } from '../appLife'
import { useWebProcess } from '../webProcess'
import { isPage, opensBeside } from './links'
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
  onBackState,
  renderLoading,
  renderFailure,
  scalesPageToFit = false,
  canPay,
}: WebPageProps) {
  const view = useRef<WebView<object>>(null)
  const process = useWebProcess()
  useImperativeHandle(
    ref,
    () => ({
      run: (script) => view.current?.injectJavaScript(`${script};true`),
      goBack: () => view.current?.goBack(),
    }),
    [],
  )
  const staysInPage = ({ url }: { url: string }) => {
    if (opensBeside(url, canPay)) void appLife.openLink(url)
    return isPage(url)
  }
  return (
    <WebView<object>
      key={process.key}
      {...process.handlers}
      ref={view}
      source={address ? { uri: address } : { html, baseUrl: '' }}
      // The web view itself would open any link outside, whatever app that starts.
      originWhitelist={['*']}
      {...(address && { onShouldStartLoadWithRequest: staysInPage })}
      scrollEnabled={Boolean(address)}
      scalesPageToFit={scalesPageToFit}
      injectedJavaScript={startScript && `${startScript};true`}
      // Only who listens opens the channel to the app; without it no script starts, either.
      {...((onMessage || startScript) && { onMessage: ({ nativeEvent }) => onMessage?.(nativeEvent.data) })}
      onNavigationStateChange={({ canGoBack }) => onBackState?.(canGoBack)}
      sharedCookiesEnabled={Boolean(address)}
      setSupportMultipleWindows={false}
      onLoad={onLoad}
      onError={onError}
      onHttpError={onError}
      startInLoadingState={Boolean(renderLoading)}
      renderLoading={renderLoading}
      renderError={renderFailure}
      style={{ backgroundColor: 'transparent' }}
    />
  )
}
