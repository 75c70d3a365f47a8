import type { ReactElement, Ref } from 'react'

export interface WebPageHandle {
  /** Runs in the page, after the scripts that were sent before. */
  run(script: string): void
}

export interface WebPageProps {
  ref?: Ref<WebPageHandle>
  /** The page itself; it has no origin of its own. */
  html?: string
  /** Or where it stands; such a page scrolls. */
  address?: string
  /** Runs once, when the page and its scripts have loaded. */
  startScript?: string
  /** What the page says with `window.ReactNativeWebView.postMessage(text)`. */
  onMessage?: (text: string) => void
  onLoad?: () => void
  /** A page with an address didn't come; a browser doesn't tell. */
  onError?: () => void
  /** Shown until the page has loaded. */
  renderLoading?: () => ReactElement
  /** On a phone, a page wider than its place gets smaller. */
  scalesPageToFit?: boolean
}
