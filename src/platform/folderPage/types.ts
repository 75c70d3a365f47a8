import type { Ref } from 'react'

export interface FolderPageHandle {
  /** Arrives as a `message` event, at a page of the folder only. */
  post(text: string): void
  /** Goes back in the view's own history; false where a page of the folder does that itself. */
  goBack(): boolean
}

export interface FolderPageProps {
  ref?: Ref<FolderPageHandle>
  /** Below the documents folder; its `index.html` is shown first. */
  folder: string
  /** What a page of the folder says with `window.ReactNativeWebView.postMessage(text)`. Others are not heard. */
  onMessage(text: string): void
  /** A page of the folder has loaded. */
  onLoad(): void
  /** What the view itself knows of its history. */
  onBackState(canGoBack: boolean): void
}
