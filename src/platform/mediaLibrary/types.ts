export interface MediaLibrary {
  /** Saves a picture or a video among the person's own; false when they don't allow it. */
  save(uri: string): Promise<boolean>
}
