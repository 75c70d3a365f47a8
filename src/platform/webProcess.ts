import { useState } from 'react'

/**
 * Reloads a web view after the phone has ended its process to free memory, which leaves the view white. With a changed
 * `key` React creates a new view.
 */
export function useWebProcess() {
  const [key, setKey] = useState(0)
  const renew = () => setKey((count) => count + 1)
  return { key, handlers: { onContentProcessDidTerminate: renew, onRenderProcessGone: renew } }
}
