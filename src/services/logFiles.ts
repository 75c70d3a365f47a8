import { files } from '@/platform/files'

const FOLDER = 'appLog'
const MARKER = '####log header####'

interface LogFile {
  name: string
  content: unknown[]
}

/** A new file name for each call, even for two in the same millisecond. */
async function freshName() {
  let time = Date.now()
  while (await files.exists(`${FOLDER}/${time}.txt`)) time += 1
  return `${time}.txt`
}

/** Log files of the app. A file begins with plain text; each later entry is JSON behind a `MARKER`. */
export const LogFileWriter = {
  async mkDir() {
    try {
      await files.makeFolder(FOLDER)
      return true
    } catch {
      return false
    }
  },

  /** Returns false only when the folder can't be created. */
  async writeFile(text: string, name?: string) {
    if (!(await LogFileWriter.mkDir())) return false
    try {
      const path = `${FOLDER}/${name || (await freshName())}`
      if (await files.exists(path)) await LogFileWriter.appendFile(text, path)
      else await files.writeText(path, text)
    } catch {
      // A log that can't be written must not stop its caller.
    }
    return true
  },

  async appendFile(value: unknown, path: string) {
    await files.appendText(path, MARKER + JSON.stringify(value)).catch(() => {})
  },

  async readFile(
    path: string,
    name: string,
    onText?: (text: string) => void,
    onError?: (message: string) => void,
  ): Promise<LogFile | undefined> {
    try {
      if (!(await files.exists(path))) return undefined
      const text = await files.readText(path)
      const content = text.split(MARKER).map((piece) => JSON.parse(piece))
      onText?.(text)
      return { name, content }
    } catch (error) {
      onError?.((error as Error).message)
      return undefined
    }
  },

  async readDir() {
    const names = await files.list(FOLDER)
    const read = await Promise.all(names.map((name) => LogFileWriter.readFile(`${FOLDER}/${name}`, name)))
    return read.filter((file) => file !== undefined)
  },

  /** Deletes a file or, without a path, the whole folder. */
  async deleteFile(path: string = FOLDER) {
    await files.remove(path).catch(() => {})
  },

  async isExistFile(path: string, callback?: (exists: boolean) => void) {
    const exists = await files.exists(path)
    callback?.(exists)
    return exists
  },
}
