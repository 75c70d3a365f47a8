export type AppLifeState = 'active' | 'inactive' | 'background'

export interface AppLife {
  state(): AppLifeState
  onStateChange(listener: (state: AppLifeState) => void): () => void
  /** The link that opened the app, if one did. In a browser a link follows "#link=" in the address. */
  initialLink(): Promise<string | null>
  /** Links that arrive while the app runs. */
  onLink(listener: (link: string) => void): () => void
  /** Opens a page or another app; false when there is nothing for such a link. */
  openLink(link: string): Promise<boolean>
  /** The app's page in the phone's settings. */
  openSettings(): Promise<void>
  /** Closes the app; false where the phone leaves that to its owner. */
  exit(): boolean
}
