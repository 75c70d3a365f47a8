import { loadAsync } from 'expo-font'
import { fontFiles } from './fontFiles'
import { FontFamilyMap } from './fonts'

const { SHN, SHR, SHM, SHB } = FontFamilyMap
/** The fonts of the log-in page and the tabs. */
const FIRST = [SHN, SHR, SHM, SHB]

/**
 * Has to end before the first text is drawn: phones don't redraw a text when its font is loaded later. If that fails,
 * the text keeps the phone's own font.
 */
export const loadFonts = () =>
  Promise.all(FIRST.map((face) => loadAsync(face, fontFiles[face]))).catch(console.warn)

/** Loads the other fonts, too. All pages but the first one wait for them. */
export const loadAllFonts = () => loadAsync(fontFiles).catch(console.warn)
