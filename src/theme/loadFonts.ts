import { loadAsync } from 'expo-font'
import { fontFiles } from './fontFiles'

/**
 * Before the first text is drawn: a phone doesn't draw a text again when its face comes later.
 * Without its file a text stands in the phone's own face.
 */
export const loadFonts = () => loadAsync(fontFiles).catch(console.warn)
