export interface Douyin {
  /** Whether this build can open Douyin. */
  isAvailable(): boolean
  /** Opens Douyin's page for a new post, with this picture. `message` says why it didn't open. */
  publishPicture(uri: string): Promise<{ success: boolean; message?: string }>
}
