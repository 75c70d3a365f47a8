/** How to open another company's app; empty for a system where this isn't possible. */
export interface OtherApp {
  /** A link that it opens on an iPhone. */
  iOS: string
  /** Its package name on Android. */
  android: string
}
