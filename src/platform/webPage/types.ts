import type { ReactElement, Ref } from 'react'

export interface WebPageHandle {
  /** Runs in the page, after the scripts that were sent before. */
  run(script: string): void
  /** To the page before, inside this view. */
  goBack(): void
}

export interface WebPageProps {
  ref?: Ref<WebPageHandle>
  /** The page itself; it has no origin of its own. */
  html?: string
  /** Or where it stands; such a page scrolls. */
  address?: string
  /** Runs once, when the page and its scripts have loaded. */
  startScript?: string
  /** Whether `goBack` leads anywhere, whenever that changes. */
  onBackState?: (canGoBack: boolean) => void
  /** Only with it, a page has a line to the app: what it says with `window.ReactNativeWebView.postMessage(text)`. */
  onMessage?: (text: string) => void
  onLoad?: () => void
  /** A page with an address didn't come; a browser tells only of a missing network. */
  onError?: () => void
  /** Shown until the page has loaded. */
  renderLoading?: () => ReactElement
  /** Takes the place of a page that didn't come. */
  renderFailure?: () => ReactElement
  /** On a phone, a page wider than its place gets smaller. */
  scalesPageToFit?: boolean
  /** For shops: on a phone, the page may open the apps that people pay with. */
  canPay?: boolean
}
