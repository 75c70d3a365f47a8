import { File, Paths } from 'expo-file-system'
import { Album, Asset } from 'expo-media-library'
import { requestPermissionsAsync, saveToLibraryAsync } from 'expo-media-library/legacy'
import { Platform } from 'react-native'
import type { MediaLibrary, Place } from './types'

async function saveInAlbum(uri: string, { album, name }: Place) {
  // A file keeps its name in the album.
  const named = new File(Paths.cache, name)
  await new File(uri).copy(named)
  try {
    const known = await Album.get(album)
    if (known) await Asset.create(named.uri, known)
    else await Album.create(album, [named.uri])
  } finally {
    if (named.exists) named.delete()
  }
}

export const mediaLibrary: MediaLibrary = {
  async save(uri, place) {
    const { granted } = await requestPermissionsAsync(true)
    if (granted)
      await (place && Platform.OS === 'android' ? saveInAlbum(uri, place) : saveToLibraryAsync(uri))
    return granted
  },
}
