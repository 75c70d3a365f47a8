export type AppLifeState = 'active' | 'inactive' | 'background'

export interface AppLife {
  state(): AppLifeState
  onStateChange(listener: (state: AppLifeState) => void): () => void
  /** The link that opened the app, if one did. In a browser a link follows "#link=" in the address. */
  initialLink(): Promise<string | null>
  /** Links that arrive while the app runs. */
  onLink(listener: (link: string) => void): () => void
  /** Opens a page or another app; false when nothing can open the link. */
  openLink(link: string): Promise<boolean>
  /** Opens the app's page in the phone's settings. */
  openSettings(): Promise<void>
  /** Closes the app; false on iPhones, where only the user can do that. */
  exit(): boolean
}
