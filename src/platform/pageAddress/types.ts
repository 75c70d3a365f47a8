/** The browser's address bar and back button, which phones don't have. */
export interface PageAddress {
  /** Shows the screen's name in the address, but no parameters. The app can go back by at least `steps` steps. */
  show(screen: string, steps: number): void
  /** The screen's name in the address that the app was opened with; '' without one. */
  initialScreen(): string
  /** Called when the browser's back button is pressed and the app can go back. */
  onBack(listener: () => void): () => void
  /** Registers a layer over the page: the back button calls `close` instead of leaving the page. */
  layer(close: () => void): () => void
}
