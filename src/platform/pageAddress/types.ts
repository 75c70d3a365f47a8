/** The address and the back button that a browser shows around the app. A phone has neither. */
export interface PageAddress {
  /** Names the screen in the address, never what it was opened with. The app can go back by so many steps, at least. */
  show(screen: string, steps: number): void
  /** The name in the address with which the app was opened; '' without one. */
  asked(): string
  /** Someone pressed the browser's back button while the app had somewhere to go back to. */
  onBack(listener: () => void): () => void
  /** Something lies over the page: the back button closes it, if it may be closed, and not the page. */
  layer(close: () => void): () => void
}
