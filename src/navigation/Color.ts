import { splitColour, withOpacity } from '@/theme/splitColour'

/** All that our navigation asks of its colour library, which a start would have to read three times. */
export default function Color(colour: string) {
  const { rgb, opacity } = splitColour(colour)
  return {
    alpha: (wanted?: number) => (wanted === undefined ? opacity : withOpacity(rgb, wanted)),
  }
}
