import { useEffect, useImperativeHandle, useMemo, useRef, useState } from 'react'
import type { WebPageProps } from './types'

/** The same channel as a phone's web view has. */
const CHANNEL = `<script>
window.ReactNativeWebView = { postMessage: (text) => parent.postMessage(text, '*') }
addEventListener('message', (event) => { if (event.source === parent) (0, eval)(event.data) })
</script>`

/** A web page inside a screen; it fills its place and reaches nothing of the app. */
export function WebPage({
  ref,
  html = '',
  address,
  startScript = '',
  onMessage,
  onLoad,
  renderLoading,
}: WebPageProps) {
  const frame = useRef<HTMLIFrameElement>(null)
  const listener = useRef(onMessage)
  listener.current = onMessage
  const [loaded, setLoaded] = useState(false)
  const page = useMemo(() => html.replace('<head>', (head) => head + CHANNEL), [html])
  const run = (script: string) => frame.current?.contentWindow?.postMessage(script, '*')
  useImperativeHandle(ref, () => ({ run }), [])

  useEffect(() => {
    const hear = (event: MessageEvent) => {
      if (event.source === frame.current?.contentWindow) listener.current?.(event.data)
    }
    window.addEventListener('message', hear)
    return () => window.removeEventListener('message', hear)
  }, [])

  return (
    <>
      <iframe
        ref={frame}
        title="page"
        sandbox="allow-scripts"
        {...(address ? { src: address } : { srcDoc: page })}
        style={{ border: 0, width: '100%', height: '100%' }}
        onLoad={() => {
          run(startScript)
          setLoaded(true)
          onLoad?.()
        }}
      />
      {!loaded && renderLoading && (
        <div style={{ position: 'absolute', inset: 0, display: 'flex' }}>{renderLoading()}</div>
      )}
    </>
  )
}
