import { Asset } from 'expo-asset'
import { commonCharacters } from './commonCharacters'
import { fontFiles } from './fontFiles'
import type { FontFamily } from './fonts'

/** Browsers are slow to read a whole Chinese face; most pages only need these parts of them. */
const commonParts: Partial<Record<FontFamily, number>> = {
  'SourceHanSansCN-Normal': require('../assets/fonts/HanSansCommon-Normal.otf'),
  'SourceHanSansCN-Medium': require('../assets/fonts/HanSansCommon-Medium.otf'),
  'SourceHanSansCN-Bold': require('../assets/fonts/HanSansCommon-Bold.otf'),
  'SourceHanSansCN-Regular': require('../assets/fonts/HanSansCommon-Regular.otf'),
  'SourceHanSansCN-Heavy': require('../assets/fonts/HanSansCommon-Heavy.otf'),
}
/** Without the quotation marks and the ellipsis, which no Chinese face has here. */
const OTHERS = 'U+0-2017,U+201e-2025,U+2027-ffff'

const rule = (family: string, file: number, range: string) =>
  `@font-face{font-family:"${family}";src:url("${Asset.fromModule(file).uri}");font-weight:100 900;font-display:swap;unicode-range:${range}}`

/** Names the faces; the browser fetches each part when a text needs it. Where two have a character, the later counts. */
export async function loadFonts() {
  const sheet = document.createElement('style')
  sheet.textContent = Object.entries(fontFiles)
    .map(([family, file]) => {
      const common = commonParts[family as FontFamily]
      return rule(family, file, OTHERS) + (common ? rule(family, common, commonCharacters) : '')
    })
    .join('\n')
  document.head.append(sheet)
}

export const loadAllFonts = async () => {}
