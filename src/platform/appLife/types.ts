export type AppLifeState = 'active' | 'inactive' | 'background'

export interface AppLife {
  state(): AppLifeState
  onStateChange(listener: (state: AppLifeState) => void): () => void
  /** The link that opened the app, if one did. */
  initialLink(): Promise<string | null>
  onLink(listener: (link: string) => void): () => void
  openLink(link: string): Promise<boolean>
  /** The app's page in the phone's settings. */
  openSettings(): Promise<void>
  /** Closes the app where the phone allows it. */
  exit(): void
}
