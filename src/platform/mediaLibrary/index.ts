import { File, Paths } from 'expo-file-system'
import { Album, Asset } from 'expo-media-library'
import { getPermissionsAsync, requestPermissionsAsync, saveToLibraryAsync } from 'expo-media-library/legacy'
import { Platform } from 'react-native'
import { taskQueue } from '../taskQueue'
import type { MediaLibrary, Place } from './types'

/** Saves one picture at a time: two at once would create the album twice. */
const afterOthers = taskQueue()

async function saveInAlbum(uri: string, { album, name }: Place) {
  // The picture gets its name in the album from the file.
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

/** On iPhones only apps with access to all photos can use albums. */
const seesAlbums = async () =>
  Platform.OS === 'android' || (await getPermissionsAsync()).accessPrivileges === 'all'

export const mediaLibrary: MediaLibrary = {
  async save(uri, place) {
    const { granted } = await requestPermissionsAsync(true)
    if (!granted) return false
    if (place && (await seesAlbums())) await afterOthers(() => saveInAlbum(uri, place))
    else await saveToLibraryAsync(uri)
    return true
  },
}
