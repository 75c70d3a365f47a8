/*
 * Runs the phones' `save` against mocked Expo modules that record where pictures end up:
 * `mockAlbums` has one list of files for each created album, `mockLoose` the pictures saved
 * outside albums. The variables begin with `mock` because Jest lets its hoisted factories use only
 * such outside names.
 */
import { Platform } from 'react-native'
import type { MediaLibrary } from './types'

const mockAlbums: string[][] = []
const mockLoose: string[] = []
let mockPrivileges = 'all'

jest.mock('expo-file-system', () => ({
  Paths: { cache: 'cache' },
  File: class {
    uri: string
    exists = true
    constructor(...path: string[]) {
      this.uri = path.join('/')
    }
    async copy() {}
    delete() {}
  },
}))
jest.mock('expo-media-library', () => ({
  Album: {
    // The list itself serves as the album, so what `Asset.create` pushes to it appears in
    // `mockAlbums`.
    get: async () => mockAlbums[0] ?? null,
    create: async (_: string, files: string[]) => mockAlbums.push(files),
  },
  Asset: { create: async (uri: string, album: string[]) => album.push(uri) },
}))
jest.mock('expo-media-library/legacy', () => ({
  requestPermissionsAsync: async () => ({ granted: true }),
  getPermissionsAsync: async () => ({ accessPrivileges: mockPrivileges }),
  saveToLibraryAsync: async (uri: string) => mockLoose.push(uri),
}))

test('pictures saved at once share one album; an iPhone without access to all photos uses none', async () => {
  Platform.OS = 'ios'
  const { mediaLibrary } = require('./index.ts') as { mediaLibrary: MediaLibrary }
  const save = (name: string) => mediaLibrary.save('file:///card.png', { album: 'The year', name })
  // Without the queue both calls would find no album, and two lists of one file each would result.
  expect(await Promise.all([save('1.png'), save('2.png')])).toEqual([true, true])
  expect(mockAlbums).toEqual([['cache/1.png', 'cache/2.png']])
  mockPrivileges = 'limited'
  expect(await save('3.png')).toBe(true)
  // Outside an album the original address is saved, not a copy named "3.png".
  expect(mockLoose).toEqual(['file:///card.png'])
})
