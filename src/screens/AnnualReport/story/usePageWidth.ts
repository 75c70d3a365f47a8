import { useWindowDimensions } from 'react-native'

/** Greatest width, as a share of the height, for which the pictures are drawn. */
const MAX_WIDTH_SHARE = 0.6
/** Least width for the texts. */
const MIN_WIDTH = 360

/** Width of a report page. On tablets and in browsers it is narrower than the window. */
export function usePageWidth() {
  const { width, height } = useWindowDimensions()
  return Math.min(width, Math.max(Math.round(height * MAX_WIDTH_SHARE), MIN_WIDTH))
}
