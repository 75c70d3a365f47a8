import { fontFiles } from './fontFiles'
import type { FontFamily } from './fonts'

/** Browsers are slow to read a whole Chinese face; most pages only need what is in these parts of them. */
const commonParts: Partial<Record<FontFamily, number>> = {
  'SourceHanSansCN-Normal': require('../assets/fonts/HanSansCommon-Normal.otf'),
  'SourceHanSansCN-Medium': require('../assets/fonts/HanSansCommon-Medium.otf'),
  'SourceHanSansCN-Bold': require('../assets/fonts/HanSansCommon-Bold.otf'),
  'SourceHanSansCN-Regular': require('../assets/fonts/HanSansCommon-Regular.otf'),
  'SourceHanSansCN-Heavy': require('../assets/fonts/HanSansCommon-Heavy.otf'),
}
/** All but the quotation marks and the ellipsis, which no Chinese face has here. */
const CHARACTERS = 'U+0-2017,U+201e-2025,U+2027-ffff'

/** Names faces. In a browser, a file that is required is its address. */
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

/** The first page is written in these, and each file that has a name by then costs it a moment. */
export async function loadFonts() {
  document.head.append(sheetOf(commonParts))
}

let whole: HTMLStyleElement | undefined

/**
 * A browser looks for a character in the later file of a face first, and fetches the whole one when it isn't there. To
 * list what the part has would take a start longer than to read it.
 */
export async function loadAllFonts() {
  whole ??= sheetOf(fontFiles)
  if (!whole.isConnected) document.head.prepend(whole)
}
