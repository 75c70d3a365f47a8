// Runs inside the program's own world. What Expo's kind of modules answer; the others answer nothing.
const { Buffer } = require('node:buffer')
const crypto = require('node:crypto')
const fs = require('node:fs')
const { join } = require('node:path')
const { fileURLToPath, pathToFileURL } = require('node:url')

const { SharedObject } = globalThis.expo
const bytesOf = (buffer) => new Uint8Array(buffer)

module.exports = ({ language, folder, picture, secrets, ask }) => {
  const home = (name) => {
    fs.mkdirSync(join(folder, name), { recursive: true })
    return `${pathToFileURL(join(folder, name))}/`
  }
  const homes = { documentDirectory: home('documents'), cacheDirectory: home('cache') }

  class NativeResponse extends SharedObject {
    answer = { status: -1, headers: [], body: [] }
    get status() {
      return this.answer.status
    }
    get _rawHeaders() {
      return this.answer.headers
    }
    async startStreaming() {
      return bytesOf(this.answer.body)
    }
    async arrayBuffer() {
      return bytesOf(this.answer.body).buffer
    }
    async text() {
      return Buffer.from(this.answer.body).toString()
    }
  }
  class NativeRequest extends SharedObject {
    constructor(response) {
      super()
      this.response = response
    }
    async start(url, { method, headers }, body) {
      const answer = await ask(url, { method, headers, body })
      if (!answer) throw new Error(`No connection to ${new URL(url).host}`)
      this.response.answer = answer
    }
  }

  class Path extends SharedObject {
    constructor(uri) {
      super()
      this.uri = uri
    }
    get path() {
      return fileURLToPath(this.uri)
    }
    delete() {
      fs.rmSync(this.path, { recursive: true })
    }
  }
  class FileSystemFile extends Path {
    get exists() {
      return fs.statSync(this.path, { throwIfNoEntry: false })?.isFile() ?? false
    }
    get size() {
      return fs.statSync(this.path).size
    }
    async text() {
      return fs.readFileSync(this.path, 'utf8')
    }
    async bytes() {
      return bytesOf(fs.readFileSync(this.path))
    }
    async write(content, { append } = {}) {
      const data = typeof content === 'string' ? content : Buffer.from(content)
      fs.writeFileSync(this.path, data, { flag: append ? 'a' : 'w' })
    }
  }
  class FileSystemDirectory extends Path {
    get exists() {
      return fs.statSync(this.path, { throwIfNoEntry: false })?.isDirectory() ?? false
    }
    create() {
      fs.mkdirSync(this.path, { recursive: true })
    }
    listAsRecords() {
      return fs.readdirSync(this.path, { withFileTypes: true }).map((entry) => ({
        isDirectory: entry.isDirectory(),
        uri: `${pathToFileURL(join(this.path, entry.name))}`,
      }))
    }
  }

  const picked = () => ({
    uri: `${pathToFileURL(picture())}`,
    type: 'image',
    mimeType: 'image/png',
    width: 64,
    height: 64,
  })
  const edited = {
    width: 64,
    height: 64,
    saveAsync: async () => ({ ...picked(), base64: fs.readFileSync(picture(), 'base64') }),
  }
  const editor = new Proxy(
    {},
    { get: (_, name) => (name === 'renderAsync' ? async () => edited : () => editor) },
  )

  return {
    ExpoFetchModule: { NativeRequest, NativeResponse },
    FileSystem: {
      ...homes,
      FileSystemFile,
      FileSystemDirectory,
      async downloadFileAsync(url, to) {
        const answer = await ask(url)
        if (answer?.status !== 200) throw new Error(`Not downloaded: ${url}`)
        await to.write(answer.body)
        return to.uri
      },
    },
    ExponentFileSystem: {
      ...homes,
      moveAsync: async ({ from, to }) => fs.renameSync(fileURLToPath(from), fileURLToPath(to)),
    },
    ExpoFontLoader: { getLoadedFonts: () => [] },
    ExpoAsset: { downloadAsync: async (url) => url },
    ExpoSecureStore: {
      getValueWithKeyAsync: async (key) => secrets.get(key) ?? null,
      setValueWithKeyAsync: async (value, key) => void secrets.set(key, value),
      deleteValueWithKeyAsync: async (key) => void secrets.delete(key),
    },
    ExpoCrypto: {
      getRandomValues: (array) => array.set(crypto.randomBytes(array.length)),
      randomUUID: crypto.randomUUID,
      digest: (algorithm, output, data) => output.set(crypto.createHash(algorithm).update(data).digest()),
    },
    ExpoLocalization: {
      getLocales: () => [{ languageTag: language, languageCode: language.slice(0, 2), regionCode: 'CN' }],
      getCalendars: () => [{ timeZone: 'Asia/Shanghai', uses24hourClock: true }],
    },
    ExpoApplication: { nativeApplicationVersion: '1.0.0', nativeBuildVersion: '1' },
    ExponentImagePicker: { launchImageLibraryAsync: async () => ({ canceled: false, assets: [picked()] }) },
    ExpoImageManipulator: { manipulate: () => editor },
  }
}
