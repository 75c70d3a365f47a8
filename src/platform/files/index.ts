/*
 * Stores files on phones with expo-file-system. Each path is split and checked by namesOf, then
 * placed below the documents folder or, for exported logs, in a folder that the native module
 * names. Writing, moving and downloading go through writableFile, which makes the parent folders
 * first.
 */
import { Directory, File, Paths } from 'expo-file-system'
import { moveAsync } from 'expo-file-system/legacy'
import { nativeFacts } from '../../../modules/phone-facts'
import { downloadTo } from './download'
import { LEAST_ROOM, namesOf } from './path'
import type { Files } from './types'

/** Folder of the exported logs. On Android it lies outside of the documents folder, where people can open it. */
const LOGS = 'appLog'

function placeOf(path: string) {
  // The log folder takes the place of the first name: "appLog/a.txt" becomes "a.txt" in it.
  // Without such a folder, the path stays whole below the documents folder.
  const [first, ...names] = namesOf(path)
  const folder = first === LOGS && nativeFacts?.logFolder?.()
  if (folder) return [folder, ...names]
  return [Paths.document, ...namesOf(path)]
}
const fileAt = (path: string) => new File(...placeOf(path))
const folderAt = (path: string) => new Directory(...placeOf(path))

function writableFile(path: string) {
  const file = fileAt(path)
  const folder = file.parentDirectory
  folder.create({ intermediates: true, idempotent: true })
  // Outside of the documents folder, Expo only writes to files that exist.
  if (!file.exists && !file.uri.startsWith(Paths.document.uri)) folder.createFile(file.name, null)
  return file
}

const remove = async (path: string) => {
  // The path doesn't tell whether it means a file or a folder, so both are tried; if neither
  // exists, nothing happens.
  for (const entry of [fileAt(path), folderAt(path)]) if (entry.exists) entry.delete()
}

export const files: Files = {
  readText: async (path) => fileAt(path).text(),
  writeText: async (path, text) => writableFile(path).write(text),
  readBytes: async (path) => fileAt(path).bytes(),
  writeBytes: async (path, bytes) => writableFile(path).write(bytes),
  appendText: async (path, text) => writableFile(path).write(text, { append: true }),
  exists: async (path) => fileAt(path).exists || folderAt(path).exists,
  makeFolder: async (path) => folderAt(path).create({ intermediates: true, idempotent: true }),
  async list(path) {
    const folder = folderAt(path)
    return folder.exists ? folder.list().map((entry) => entry.name) : []
  },
  size: async (path) => fileAt(path).size,
  async move(from, to) {
    // Must come before the move, which needs the target's parent folder to exist.
    const target = writableFile(to)
    // `moveAsync` replaces a file in one step, but not a folder.
    if (folderAt(from).exists || folderAt(to).exists) await remove(to)
    await moveAsync({ from: fileAt(from).uri, to: target.uri })
  },
  remove,
  download: (address, path, options) => downloadTo(address, () => writableFile(path), options),
  isFull: async () => Paths.availableDiskSpace < LEAST_ROOM,
  uri: async (path) => fileAt(path).uri,
}
