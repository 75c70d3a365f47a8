import { fontFiles } from './fontFiles'
import type { FontFamily } from './fonts'

/** Fonts with only the common characters, enough for most pages: browsers are slow to read whole Chinese fonts. */
const commonParts: Partial<Record<FontFamily, number>> = {
  'SourceHanSansCN-Normal': require('../assets/fonts/HanSansCommon-Normal.otf'),
  'SourceHanSansCN-Medium': require('../assets/fonts/HanSansCommon-Medium.otf'),
  'SourceHanSansCN-Bold': require('../assets/fonts/HanSansCommon-Bold.otf'),
  'SourceHanSansCN-Regular': require('../assets/fonts/HanSansCommon-Regular.otf'),
  'SourceHanSansCN-Heavy': require('../assets/fonts/HanSansCommon-Heavy.otf'),
}
/** `unicode-range` without quotation marks and the ellipsis, which were cut from these fonts (scripts/fonts.mjs). */
const CHARACTERS = 'U+0-2017,U+201e-2025,U+2027-ffff'

/** A style sheet that declares fonts. In browsers `require` gives the address of a font's file. */
function sheetOf(files: Partial<Record<FontFamily, number>>) {
  const sheet = document.createElement('style')
  sheet.textContent = Object.entries(files)
    .map(
      ([family, file]) =>
        `@font-face{font-family:"${family}";src:url("${file}");font-weight:100 900;font-display:swap;unicode-range:${CHARACTERS}}`,
    )
    .join('\n')
  return sheet
}

/** Declares only the fonts of the first page, since each declared file delays it a little. */
export async function loadFonts() {
  document.head.append(sheetOf(commonParts))
}

let wholeFonts: HTMLStyleElement | undefined

/**
 * Declares the whole fonts before those with the common characters: browsers look for a character in the last one
 * declared, and load the whole font only if it is missing there. Listing the characters in `unicode-range` is slower.
 */
export async function loadAllFonts() {
  wholeFonts ??= sheetOf(fontFiles)
  if (!wholeFonts.isConnected) document.head.prepend(wholeFonts)
}
