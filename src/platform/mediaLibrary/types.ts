export interface Place {
  /** Created if it doesn't exist. */
  album: string
  /** File name with its extension. */
  name: string
}

export interface MediaLibrary {
  /**
   * Saves a picture or a video to the phone's photos; false if the user doesn't allow it. `place` is ignored on iPhones
   * while the app has access to only some of the photos.
   */
  save(uri: string, place?: Place): Promise<boolean>
}
