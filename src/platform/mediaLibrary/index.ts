import { File, Paths } from 'expo-file-system'
import { Album, Asset } from 'expo-media-library'
import { getPermissionsAsync, requestPermissionsAsync, saveToLibraryAsync } from 'expo-media-library/legacy'
import { Platform } from 'react-native'
import { taskQueue } from '../taskQueue'
import type { MediaLibrary, Place } from './types'

/** Saves one picture at a time: two at once would create the album twice. */
const afterOthers = taskQueue()

async function saveInAlbum(uri: string, { album, name }: Place) {
  // In the album the picture has the name of its file.
  const copy = new File(Paths.cache, name)
  await new File(uri).copy(copy)
  try {
    const existing = await Album.get(album)
    if (existing) await Asset.create(copy.uri, existing)
    else await Album.create(album, [copy.uri])
  } finally {
    if (copy.exists) copy.delete()
  }
}

/** On iPhones only apps with access to all photos can use albums. */
const canUseAlbums = async () =>
  Platform.OS === 'android' || (await getPermissionsAsync()).accessPrivileges === 'all'

export const mediaLibrary: MediaLibrary = {
  async save(uri, place) {
    const { granted } = await requestPermissionsAsync(true)
    if (!granted) return false
    if (place && (await canUseAlbums())) await afterOthers(() => saveInAlbum(uri, place))
    else await saveToLibraryAsync(uri)
    return true
  },
}
