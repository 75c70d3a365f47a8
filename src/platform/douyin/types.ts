export interface Douyin {
  /** Whether this build knows a way to it. */
  isAvailable(): boolean
  /** Opens its page for a new post, with this picture. `message` says why it didn't open. */
  publishPicture(uri: string): Promise<{ success: boolean; message?: string }>
}
