import type { Ref } from 'react'

export interface FolderPageHandle {
  /** Sends the page a `message` event; a website gets none. */
  post(text: string): void
  /** Goes back in the web view's own history; false if the folder's page has to go back itself. */
  goBack(): boolean
}

export interface FolderPageProps {
  ref?: Ref<FolderPageHandle>
  /** A path in the documents folder. Its `index.html` is shown first. */
  folder: string
  /** Called when a page of the folder calls `window.ReactNativeWebView.postMessage(text)`; websites are ignored. */
  onMessage(text: string): void
  /** Called when a page of the folder has loaded. */
  onLoad(): void
  /** Whether the web view's own history has a page to go back to. */
  onBackState(canGoBack: boolean): void
}
