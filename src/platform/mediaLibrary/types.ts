export interface Place {
  /** Made when it isn't there. */
  album: string
  /** Of the file, with its ending. */
  name: string
}

export interface MediaLibrary {
  /**
   * Saves a picture or a video among the person's own; false when they don't allow it. An iPhone makes no album while
   * the app may see only some pictures: it stands among all others then.
   */
  save(uri: string, place?: Place): Promise<boolean>
}
