import { useWindowDimensions } from 'react-native'

export const GAP = 20
/** Height of the name below a card, with the gap to the next row. */
const NAME_HEIGHT = 33

/** Sizes for four square cards in a row, or two wide ones. */
export function useSlots(columns: 2 | 4) {
  const width = (useWindowDimensions().width - 62) / columns - GAP
  const height = columns === 2 ? width / 2 : width
  return { width, height, slot: height + NAME_HEIGHT }
}
