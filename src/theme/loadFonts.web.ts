import { Asset } from 'expo-asset'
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

const rule = (family: string, file: number) =>
  `@font-face{font-family:"${family}";src:url("${Asset.fromModule(file).uri}");font-weight:100 900;font-display:swap;unicode-range:${CHARACTERS}}`

/**
 * Names the faces. A browser looks for a character in the later file of a face first, and fetches the other one when it
 * isn't there. To list what the part has would take a start longer than to read it.
 */
export async function loadFonts() {
  const sheet = document.createElement('style')
  sheet.textContent = Object.entries(fontFiles)
    .map(([family, file]) => {
      const common = commonParts[family as FontFamily]
      return rule(family, file) + (common ? rule(family, common) : '')
    })
    .join('\n')
  document.head.append(sheet)
}

export const loadAllFonts = async () => {}
