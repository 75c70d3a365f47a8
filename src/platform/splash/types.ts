/** The splash screen, which is visible from the start until it is hidden. */
export interface Splash {
  show(): Promise<void>
  hide(): Promise<void>
  /** Starts the app from the beginning, as after a fresh launch. */
  restart(): Promise<void>
}
