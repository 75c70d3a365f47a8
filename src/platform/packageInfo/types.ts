export interface PackageInfo {
  /** Such as "1.9.31". */
  version: string
  build: string
  /** The app's reverse-domain name, by which phones and stores identify it. */
  bundleId: string
  /** A named value from the Android package's manifest; null elsewhere. Rejects when it can't be read. */
  metaData(name: string): Promise<string | null>
}
