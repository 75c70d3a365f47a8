import { useEffect, useImperativeHandle, useRef, useState } from 'react'
import { Platform } from 'react-native'
import { WebView } from 'react-native-webview'
import { files } from '../files'
import { useWebProcess } from '../webProcess'
import { isWithin, mayOpen } from './address'
import type { FolderPageProps } from './types'

const isIOS = Platform.OS === 'ios'

/** Pages listen where their system's web view has always told them. */
const TARGET = isIOS ? 'window' : 'document'

/** A site that has come in between can't change what `location` says. */
const delivery = (text: string) =>
  `if (location.protocol === 'file:') ${TARGET}.dispatchEvent(new MessageEvent('message', { data: ${JSON.stringify(text)} }));true`

/** The web page in a folder, with all that lies there; it fills its place. */
export function FolderPage({ ref, folder, onMessage, onLoad, onBackState }: FolderPageProps) {
  const view = useRef<WebView<object>>(null)
  const process = useWebProcess()
  const [root, setRoot] = useState('')
  /** The page on show is one of the folder. */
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
    // A site doesn't say whether it can go back: it always can, to the folder.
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
      // Android names no file here, only that it is one; a frame of a site has the site's name.
      onMessage={({ nativeEvent: { url, data } }) =>
        isOwn.current && (url === 'null' || isWithin(root, url)) && onMessage(data)
      }
      style={{ backgroundColor: 'transparent' }}
    />
  )
}
