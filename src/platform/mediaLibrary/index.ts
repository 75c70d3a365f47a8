import { requestPermissionsAsync, saveToLibraryAsync } from 'expo-media-library/legacy'
import type { MediaLibrary } from './types'

export const mediaLibrary: MediaLibrary = {
  async save(uri) {
    const { granted } = await requestPermissionsAsync(true)
    if (granted) await saveToLibraryAsync(uri)
    return granted
  },
}
