import { loadAsync } from 'expo-font'
import { fontFiles } from './fontFiles'
import { FontFamilyMap } from './fonts'

const { SHN, SHR, SHM, SHB } = FontFamilyMap
/** What the log-in page and the tabs are written in. */
const FIRST = [SHN, SHR, SHM, SHB]

/**
 * Before the first text is drawn: a phone doesn't draw a text again when its face comes later.
 * Without its file a text stands in the phone's own face.
 */
export const loadFonts = () =>
  Promise.all(FIRST.map((face) => loadAsync(face, fontFiles[face]))).catch(console.warn)

/** Those that aren't there yet; any other page waits for them. */
export const loadAllFonts = () => loadAsync(fontFiles).catch(console.warn)
