import { useState } from 'react'

/**
 * Loads a web view's page again after the phone has ended its process to free memory: the view would stay white. With a
 * changed `key` React makes a new view.
 */
export function useWebProcess() {
  const [key, setKey] = useState(0)
  const renew = () => setKey((count) => count + 1)
  return { key, handlers: { onContentProcessDidTerminate: renew, onRenderProcessGone: renew } }
}
