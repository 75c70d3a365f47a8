import type { ViewInstance } from 'react-native'

export interface ViewPicture {
  /**
   * Draws a view, also one that lies beside the screen, into a PNG file and gives its address. The view needs
   * `collapsable={false}`.
   */
  take(view: ViewInstance): Promise<string>
}
