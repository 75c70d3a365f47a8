import { useState } from 'react'

/**
 * A phone that needs memory ends the process of a web view, which stays white then and only tells of it. Another key
 * makes a new view, which loads the page again.
 */
export function useWebProcess() {
  const [key, setKey] = useState(0)
  const renew = () => setKey((count) => count + 1)
  return { key, ends: { onContentProcessDidTerminate: renew, onRenderProcessGone: renew } }
}
