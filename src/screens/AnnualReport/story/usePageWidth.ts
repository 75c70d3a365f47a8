import { useWindowDimensions } from 'react-native'

/** Beside the height, the widest that the pictures are drawn for. */
const WIDEST = 0.6
/** What the texts need. */
const NARROWEST = 360

/** On tablets and in browsers a page stands in the middle of the window. */
export function usePageWidth() {
  const { width, height } = useWindowDimensions()
  return Math.min(width, Math.max(Math.round(height * WIDEST), NARROWEST))
}
