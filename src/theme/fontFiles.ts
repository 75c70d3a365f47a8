/*
 * Maps every font family name to the bundled file that draws it. The `Record` over `FontFamily`
 * makes a family without an entry a type error. The paths are literals, since Metro only bundles
 * what it can read from the `require` call itself.
 */
import type { FontFamily } from './fonts'

/**
 * These six files serve two families and are therefore named. The nine vivoSans names share them,
 * so some weights look alike: Thin and ExtraLight, DemiBold and Bold, ExtraBold and Heavy.
 */
const extraLight = require('../assets/fonts/HanSans-ExtraLight.otf')
const light = require('../assets/fonts/HanSans-Light.otf')
const regular = require('../assets/fonts/HanSans-Regular.otf')
const medium = require('../assets/fonts/HanSans-Medium.otf')
const bold = require('../assets/fonts/HanSans-Bold.otf')
const heavy = require('../assets/fonts/HanSans-Heavy.otf')

/** The file of each font. There is no free vivoSans: the most similar font with Chinese characters replaces it. */
export const fontFiles: Record<FontFamily, number> = {
  'SourceHanSansCN-ExtraLight': extraLight,
  'SourceHanSansCN-Light': light,
  'SourceHanSansCN-Normal': require('../assets/fonts/HanSans-Normal.otf'),
  'SourceHanSansCN-Regular': regular,
  'SourceHanSansCN-Medium': medium,
  'SourceHanSansCN-Bold': bold,
  'SourceHanSansCN-Heavy': heavy,
  'Montserrat-Thin': require('../assets/fonts/Montserrat-Thin.ttf'),
  'Montserrat-ExtraLight': require('../assets/fonts/Montserrat-ExtraLight.ttf'),
  'Montserrat-Light': require('../assets/fonts/Montserrat-Light.ttf'),
  'Montserrat-Regular': require('../assets/fonts/Montserrat-Regular.ttf'),
  'Montserrat-Medium': require('../assets/fonts/Montserrat-Medium.ttf'),
  'Montserrat-SemiBold': require('../assets/fonts/Montserrat-SemiBold.ttf'),
  'Montserrat-Bold': require('../assets/fonts/Montserrat-Bold.ttf'),
  'Montserrat-ExtraBold': require('../assets/fonts/Montserrat-ExtraBold.ttf'),
  'Montserrat-Black': require('../assets/fonts/Montserrat-Black.ttf'),
  'vivoSans-Thin': extraLight,
  'vivoSans-ExtraLight': extraLight,
  'vivoSans-Light': light,
  'vivoSans-Regular': regular,
  'vivoSans-Medium': medium,
  'vivoSans-DemiBold': bold,
  'vivoSans-Bold': bold,
  'vivoSans-ExtraBold': heavy,
  'vivoSans-Heavy': heavy,
}
