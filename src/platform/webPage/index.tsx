import { useImperativeHandle, useRef } from 'react'
import { WebView } from 'react-native-webview'
import { appLife } from '../appLife'
import { useWebProcess } from '../webProcess'
import { isPage, opensInOtherApp } from './links'
import type { WebPageProps } from './types'

/** Shows a web page inside a screen and fills its parent. A page given as `html` never scrolls. */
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
    if (opensInOtherApp(url, canPay)) void appLife.openLink(url)
    return isPage(url)
  }
  return (
    <WebView<object>
      key={process.key}
      {...process.handlers}
      ref={view}
      source={address ? { uri: address } : { html, baseUrl: '' }}
      // All, so that `staysInPage` decides: the web view would open any other link in another app.
      originWhitelist={['*']}
      {...(address && { onShouldStartLoadWithRequest: staysInPage })}
      scrollEnabled={Boolean(address)}
      scalesPageToFit={scalesPageToFit}
      injectedJavaScript={startScript && `${startScript};true`}
      // `onMessage` opens a channel from the page to the app, so it is only set if needed. `startScript` needs it, too.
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
