import { Asset } from 'expo-asset'
import { fontFiles } from './fontFiles'

/** Names the faces to the browser, which fetches each one when a text on the page needs it. */
export async function loadFonts() {
  const sheet = document.createElement('style')
  sheet.textContent = Object.entries(fontFiles)
    .map(
      ([family, file]) =>
        `@font-face{font-family:"${family}";src:url("${Asset.fromModule(file).uri}");font-weight:100 900;font-display:swap}`,
    )
    .join('\n')
  document.head.append(sheet)
}
