import { useWindowDimensions } from 'react-native'

/** The widest that the pictures are drawn for, beside their height. */
const WIDEST = 0.6

/** On tablets and in browsers a page stands in the middle of the window. */
export function usePageWidth() {
  const { width, height } = useWindowDimensions()
  return Math.min(width, Math.round(height * WIDEST))
}
