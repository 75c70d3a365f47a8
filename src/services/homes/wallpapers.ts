import { ThemeManager } from '@/theme/ThemeManager'

/** Text over a light one is dark. */
export const WALLPAPERS = [
  { name: 'bg_a', light: true, source: require('@/assets/images/wallpapers/bg_a_x.png') },
  { name: 'bg_b', light: true, source: require('@/assets/images/wallpapers/bg_b_x.png') },
  { name: 'bg_c', light: true, source: require('@/assets/images/wallpapers/bg_c_x.png') },
  { name: 'bg_d', light: false, source: require('@/assets/images/wallpapers/bg_d_x.png') },
]

/** What is stored for a home's wallpaper is the address of a picture or names one of the four built-in ones. */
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

/** In dark mode every built-in wallpaper gives way to the dark one. */
export const getHomeWallPaperTransform = (wallpaper?: string | null) =>
  wallPaperTransform(ThemeManager.isDarkMode && wallpaper?.includes('static') ? 'static/bg_d' : wallpaper)
