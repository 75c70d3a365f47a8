import { unzipSync } from 'fflate'
import { files } from '@/platform/files'

/** Unpacks an archive into a folder, one file at a time, so that the app stays responsive. */
export async function unzip(archive: string, folder: string): Promise<{ path: string } | { error: unknown }> {
  try {
    const bytes = await files.readBytes(archive)
    const names = new Set<string>()
    unzipSync(bytes, {
      filter: ({ name }) => {
        if (!name.endsWith('/')) names.add(name)
        return false
      },
    })
    for (const name of names) {
      const { [name]: content } = unzipSync(bytes, { filter: (entry) => entry.name === name })
      // `writeBytes` refuses a name with "..", which would lead out of the folder.
      await files.writeBytes(`${folder}/${name}`, content)
    }
    return { path: folder }
  } catch (error) {
    return { error }
  }
}
