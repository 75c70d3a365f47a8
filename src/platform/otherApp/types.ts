/** How another company's app is reached; empty where this kind of phone knows no way to it. */
export interface OtherApp {
  /** A link that it opens on an iPhone. */
  iOS: string
  /** Its package name on Android. */
  android: string
}
