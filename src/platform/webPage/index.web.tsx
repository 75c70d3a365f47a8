import { useEffect, useImperativeHandle, useMemo, useRef, useState } from 'react'
import type { WebPageProps } from './types'

/** Gives the page the same channel to the app as in a phone's web view. */
const CHANNEL = `<script>
window.ReactNativeWebView = { postMessage: (text) => parent.postMessage(text, '*') }
addEventListener('message', (event) => { if (event.source === parent) (0, eval)(event.data) })
</script>`

/** With `allow-same-origin` a page can use its server's storage. On the app's own server that would be the app's. */
const rightsOf = (address: string) =>
  new URL(address, location.href).origin === location.origin
    ? 'allow-scripts allow-forms'
    : 'allow-scripts allow-forms allow-same-origin'

/** Shows a web page inside a screen, in a frame without access to the app. Fills its parent. */
export function WebPage({
  ref,
  html = '',
  address,
  startScript = '',
  onMessage,
  onLoad,
  onError,
  onBackState,
  renderLoading,
  renderFailure,
}: WebPageProps) {
  const frame = useRef<HTMLIFrameElement>(null)
  const listener = useRef(onMessage)
  listener.current = onMessage
  const [state, setState] = useState<'loading' | 'shown' | 'failed'>('loading')
  const page = useMemo(() => html.replace('<head>', (head) => head + CHANNEL), [html])
  const run = (script: string) => frame.current?.contentWindow?.postMessage(script, '*')
  const steps = useRef({ depth: -1, isBack: false })
  const goBack = () => {
    steps.current.isBack = true
    // The browser's history includes the steps inside the frame.
    history.back()
  }
  useImperativeHandle(ref, () => ({ run, goBack }), [])
  const countStep = () => {
    steps.current = { depth: steps.current.depth + (steps.current.isBack ? -1 : 1), isBack: false }
    onBackState?.(steps.current.depth > 0)
  }

  const showPage = () => {
    if (startScript) run(startScript)
    countStep()
    setState('shown')
    onLoad?.()
  }
  const fail = () => {
    setState('failed')
    onError?.()
  }
  /** `onLoad` is also called for the browser's own error page, so a request checks whether the page can be loaded. */
  const check = () => {
    if (!address || navigator.onLine) return showPage()
    void fetch(address, { mode: 'no-cors' }).then(showPage, fail)
  }
  const placeholder = { loading: renderLoading, shown: undefined, failed: renderFailure }[state]

  useEffect(() => {
    const receive = (event: MessageEvent) => {
      if (event.source === frame.current?.contentWindow) listener.current?.(event.data)
    }
    window.addEventListener('message', receive)
    return () => window.removeEventListener('message', receive)
  }, [])

  return (
    <>
      <iframe
        ref={frame}
        title="page"
        sandbox={address ? rightsOf(address) : 'allow-scripts'}
        {...(address ? { src: address } : { srcDoc: page })}
        style={{ border: 0, width: '100%', height: '100%' }}
        onLoad={check}
      />
      {placeholder && <div style={{ position: 'absolute', inset: 0, display: 'flex' }}>{placeholder()}</div>}
    </>
  )
}
