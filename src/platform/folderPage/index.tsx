import { useEffect, useImperativeHandle, useRef, useState } from 'react'
import { Platform } from 'react-native'
import { WebView } from 'react-native-webview'
import { files } from '../files'
import { useWebProcess } from '../webProcess'
import { isWithin, mayOpen } from './address'
import type { FolderPageProps } from './types'

const isIOS = Platform.OS === 'ios'

/** Pages listen for messages here: React Native's web view has always used `window` on iOS, `document` on Android. */
const TARGET = isIOS ? 'window' : 'document'

/** A script that delivers a message, unless a website has been opened meanwhile, which can't change `location`. */
const delivery = (text: string) =>
  `if (location.protocol === 'file:') ${TARGET}.dispatchEvent(new MessageEvent('message', { data: ${JSON.stringify(text)} }));true`

/** Shows the web page in a folder, which can load all files there. Fills its parent. */
export function FolderPage({ ref, folder, onMessage, onLoad, onBackState }: FolderPageProps) {
  const view = useRef<WebView<object>>(null)
  const process = useWebProcess()
  const [root, setRoot] = useState('')
  /** Whether the current page is one of the folder, not a website. */
  const isOwn = useRef(true)

  useEffect(() => {
    files.uri(folder).then(setRoot, console.warn)
  }, [folder])
  useImperativeHandle(
    ref,
    () => ({
      post: (text) => isOwn.current && view.current?.injectJavaScript(delivery(text)),
      goBack() {
        if (!isIOS && isOwn.current) return false
        view.current?.goBack()
        return true
      },
    }),
    [],
  )
  if (!root) return null

  const start = (address: string) => {
    isOwn.current = isWithin(root, address)
    // Android: from a website there is always a way back, at least to the folder's page.
    if (!isIOS) onBackState(!isOwn.current)
  }
  return (
    <WebView<object>
      key={process.key}
      {...process.handlers}
      ref={view}
      source={{ uri: `${root.replace(/\/$/, '')}/index.html` }}
      originWhitelist={['*']}
      onShouldStartLoadWithRequest={({ url }) => mayOpen(root, url)}
      allowFileAccess
      allowingReadAccessToURL={root}
      domStorageEnabled
      setSupportMultipleWindows={false}
      textZoom={100}
      scalesPageToFit={false}
      bounces={false}
      allowsBackForwardNavigationGestures
      onLoadStart={({ nativeEvent }) => start(nativeEvent.url)}
      onLoad={({ nativeEvent }) => isWithin(root, nativeEvent.url) && onLoad()}
      onNavigationStateChange={({ canGoBack }) => isIOS && onBackState(canGoBack)}
      // For files Android gives "null" instead of the address; a website in a frame has its own address.
      onMessage={({ nativeEvent: { url, data } }) =>
        isOwn.current && (url === 'null' || isWithin(root, url)) && onMessage(data)
      }
      style={{ backgroundColor: 'transparent' }}
    />
  )
}
