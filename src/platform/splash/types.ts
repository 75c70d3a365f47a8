/** The start picture: there from the first moment on, until it is hidden. */
export interface Splash {
  show(): Promise<void>
  hide(): Promise<void>
  /** Starts the app from the beginning, as after a fresh launch. */
  restart(): Promise<void>
}
