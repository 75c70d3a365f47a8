import { imagePalette } from '@/platform/imagePalette'
import { WALLPAPERS } from '@/services/homes/wallpapers'

const DARK = '#333'
const LIGHT = '#fff'
/** Brightness, from 0 to 255, above which text is dark. */
const BRIGHT = 200

/** A colour in which text can be read over most of the picture. */
export async function textColourOver(source: { uri: string }) {
  const builtIn = WALLPAPERS.find((wallpaper) => wallpaper.source === source)
  if (builtIn) return builtIn.light ? DARK : LIGHT
  const swatches = await imagePalette.read(source).catch(() => [])
  const [largest] = swatches.sort((a, b) => b.population - a.population)
  const [red, green, blue] = largest?.rgb ?? [0, 0, 0]
  const brightness = (299 * red + 587 * green + 114 * blue) / 1000
  return brightness > BRIGHT ? DARK : LIGHT
}
