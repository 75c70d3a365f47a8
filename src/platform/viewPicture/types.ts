import type { ViewInstance } from 'react-native'

export interface ViewPicture {
  /**
   * Saves a picture of a view, also of one outside the screen, as a PNG file and resolves with its address. The view
   * needs `collapsable={false}`.
   */
  take(view: ViewInstance): Promise<string>
}
