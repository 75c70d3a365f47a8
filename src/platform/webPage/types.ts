import type { ReactElement, Ref } from 'react'

export interface WebPageHandle {
  /** Runs in the page, after the scripts that were sent before. */
  run(script: string): void
  /** Goes to the previous page inside this view. */
  goBack(): void
}

export interface WebPageProps {
  ref?: Ref<WebPageHandle>
  /** The HTML of the page, which has no origin then. */
  html?: string
  /** The page's address, instead of `html`. Such a page scrolls. */
  address?: string
  /** Runs once, when the page and its scripts have loaded. */
  startScript?: string
  /** Called when `goBack` becomes possible or impossible. */
  onBackState?: (canGoBack: boolean) => void
  /** Called when the page calls `window.ReactNativeWebView.postMessage(text)`. */
  onMessage?: (text: string) => void
  onLoad?: () => void
  /** Called when a page with an address can't be loaded; in browsers only if the network is missing. */
  onError?: () => void
  /** Shown until the page has loaded. */
  renderLoading?: () => ReactElement
  /** Shown instead of a page that can't be loaded. */
  renderFailure?: () => ReactElement
  /** On phones, scales down a page that is too wide. */
  scalesPageToFit?: boolean
  /** For shops: on phones, the page may open payment apps. */
  canPay?: boolean
}
