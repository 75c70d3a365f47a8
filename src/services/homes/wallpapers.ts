import { ThemeManager } from '@/theme/ThemeManager'

/** The built-in wallpapers. Text over a `light` one is dark. */
export const WALLPAPERS = [
  { name: 'bg_a', light: true, source: require('@/assets/images/wallpapers/bg_a_x.png') },
  { name: 'bg_b', light: true, source: require('@/assets/images/wallpapers/bg_b_x.png') },
  { name: 'bg_c', light: false, source: require('@/assets/images/wallpapers/bg_c_x.png') },
  { name: 'bg_d', light: false, source: require('@/assets/images/wallpapers/bg_d_x.png') },
]

/** Reads the wallpaper that is stored for a home: the address of a picture, or the name of a built-in one. */
export function wallPaperTransform(wallpaper?: string | null) {
  if (wallpaper && !wallpaper.includes('static')) {
    return {
      wallPaper: wallpaper,
      source: { uri: wallpaper, cache: 'force-cache' as const },
      index: -1,
      value: wallpaper,
    }
  }
  const index = Math.max(
    0,
    WALLPAPERS.findIndex(({ name }) => wallpaper?.includes(name)),
  )
  const { name, source } = WALLPAPERS[index]
  return { wallPaper: `${name}_x.png`, source, index, value: `default/static/${name}` }
}

/** The wallpaper for the present mode: in dark mode all built-in ones are replaced by the dark one. */
export const getHomeWallPaperTransform = (wallpaper?: string | null) =>
  wallPaperTransform(ThemeManager.isDarkMode && wallpaper?.includes('static') ? 'static/bg_d' : wallpaper)
