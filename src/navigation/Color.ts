import { splitColour, withOpacity } from '@/theme/splitColour'

/**
 * Replaces the package `color` for React Navigation (metro.config.js), which would add three copies of it to what is
 * loaded before the first page. It only has `alpha`: React Navigation's badges, buttons and search bars, which the app
 * doesn't use, call other functions.
 */
export default function Color(colour: string) {
  const { rgb, opacity } = splitColour(colour)
  return {
    alpha: (wanted?: number) => (wanted === undefined ? opacity : withOpacity(rgb, wanted)),
  }
}
