export interface SystemBars {
  /** Colour of the phone's bar below the app, with buttons that can be seen on it. Phones without one ignore it. */
  setNavigationBarColor(colour: string): void
}
