// Runs in the program's own VM context. Answers of Expo modules; those that aren't listed answer nothing.
const { Buffer } = require('node:buffer')
const crypto = require('node:crypto')
const fs = require('node:fs')
const { join } = require('node:path')
const { fileURLToPath, pathToFileURL } = require('node:url')

/**
 * Given a Buffer, this copies it, so that `.buffer` holds exactly these bytes. A small Buffer's
 * own `.buffer` can be a larger pool shared with others.
 */
const bytesOf = (buffer) => new Uint8Array(buffer)
const pathOf = ({ uri }) => fileURLToPath(uri)
/**
 * A missing entry gives undefined instead of an error, from which the getters below make false or
 * 0.
 */
const stateOf = (entry) => fs.statSync(pathOf(entry), { throwIfNoEntry: false })
const save = (file, content, options) =>
  fs.writeFileSync(pathOf(file), typeof content === 'string' ? content : Buffer.from(content), {
    flag: options?.append ? 'a' : 'w',
  })
/**
 * Shared by files and directories. Deleting takes a directory's content along, and fails if
 * nothing is there.
 */
const entry = { make: (uri) => ({ uri }), delete: (it) => fs.rmSync(pathOf(it), { recursive: true }) }

module.exports = ({ language, folder, picture, secrets, ask, faces }) => {
  // The folder is made before its address is handed out. The slash at the end lets callers append
  // a file's name directly.
  const home = (name) => {
    fs.mkdirSync(join(folder, name), { recursive: true })
    return `${pathToFileURL(join(folder, name))}/`
  }
  const homes = { documentDirectory: home('documents'), cacheDirectory: home('cache') }
  // Type and size are fixed, so `picture` has to name a PNG of 64 by 64 for them to be true.
  const pickedPicture = () => ({
    uri: `${pathToFileURL(picture())}`,
    type: 'image',
    mimeType: 'image/png',
    width: 64,
    height: 64,
  })
  const edited = {
    width: 64,
    height: 64,
    // No edit is carried out: the result is the picked picture itself.
    saveAsync: async () => ({ ...pickedPicture(), base64: fs.readFileSync(picture(), 'base64') }),
  }
  // Each property but `renderAsync` is a function that returns the editor again, so calls can be
  // chained in any order. That includes `then`: awaiting the editor itself would never end.
  const editor = new Proxy(
    {},
    { get: (_, name) => (name === 'renderAsync' ? async () => edited : () => editor) },
  )

  return {
    ExpoFetchModule: {
      NativeResponse: {
        get: {
          // Until `start` below has stored an answer in the response, the status is -1 and there
          // are no headers.
          status: ({ answer }) => answer?.status ?? -1,
          _rawHeaders: ({ answer }) => answer?.headers ?? [],
        },
        startStreaming: async ({ answer }) => bytesOf(answer.body),
        arrayBuffer: async ({ answer }) => bytesOf(answer.body).buffer,
        text: async ({ answer }) => Buffer.from(answer.body).toString(),
      },
      NativeRequest: {
        // The request holds on to its response object, as `start` delivers the answer by writing
        // it there rather than by returning it.
        make: (response) => ({ response }),
        async start({ response }, url, { method, headers }, body) {
          response.answer = await ask(url, { method, headers, body })
          if (!response.answer) throw new Error(`No connection to ${new URL(url).host}`)
        },
      },
    },
    FileSystem: {
      ...homes,
      FileSystemFile: {
        ...entry,
        get: { exists: (file) => stateOf(file)?.isFile() ?? false, size: (file) => stateOf(file)?.size ?? 0 },
        text: async (file) => fs.readFileSync(pathOf(file), 'utf8'),
        bytes: async (file) => bytesOf(fs.readFileSync(pathOf(file))),
        write: async (file, content, options) => save(file, content, options),
      },
      FileSystemDirectory: {
        ...entry,
        get: { exists: (at) => stateOf(at)?.isDirectory() ?? false },
        create: (at) => fs.mkdirSync(pathOf(at), { recursive: true }),
        listAsRecords: (at) =>
          fs.readdirSync(pathOf(at), { withFileTypes: true }).map((found) => ({
            isDirectory: found.isDirectory(),
            uri: `${pathToFileURL(join(pathOf(at), found.name))}`,
          })),
      },
      async downloadFileAsync(url, to) {
        const answer = await ask(url)
        // Checked before saving, so a failed download leaves the target as it was.
        if (answer?.status !== 200) throw new Error(`Not downloaded: ${url}`)
        save(to, answer.body)
        return to.uri
      },
    },
    ExponentFileSystem: {
      ...homes,
      // Takes plain addresses, unlike the file objects above. A file already at the target is
      // replaced.
      moveAsync: async ({ from, to }) => fs.renameSync(fileURLToPath(from), fileURLToPath(to)),
    },
    ExpoAsset: { downloadAsync: async (address) => address },
    ExpoFontLoader: {
      getLoadedFonts: () => [...faces.keys()],
      // `void` keeps the Map that `set` returns out of the promise's result.
      loadAsync: async (name, address) => void faces.set(name, address),
    },
    ExpoSecureStore: {
      getValueWithKeyAsync: async (key) => secrets.get(key) ?? null,
      // The value comes before the key here.
      setValueWithKeyAsync: async (value, key) => void secrets.set(key, value),
      deleteValueWithKeyAsync: async (key) => void secrets.delete(key),
    },
    ExpoCrypto: {
      getRandomValues: (array) => array.set(crypto.randomBytes(array.length)),
      randomUUID: crypto.randomUUID,
      // The hash is written into the caller's `output`, which needs room for all of it: 32 bytes
      // for SHA-256.
      digest: (algorithm, output, data) => output.set(crypto.createHash(algorithm).update(data).digest()),
    },
    ExpoLocalization: {
      // Only the language follows the setting: "en-US" gives the code "en", but the region stays
      // CN.
      getLocales: () => [{ languageTag: language, languageCode: language.slice(0, 2), regionCode: 'CN' }],
      getCalendars: () => [{ timeZone: 'Asia/Shanghai' }],
    },
    ExpoApplication: { nativeApplicationVersion: '1.0.0', nativeBuildVersion: '1' },
    PhoneFacts: { batteryLevel: async () => 0.8, installer: async () => 'com.android.vending' },
    PhoneRadio: { wifiName: async () => 'Home', bluetooth: async () => 'on' },
    ExponentImagePicker: {
      launchImageLibraryAsync: async () => ({ canceled: false, assets: [pickedPicture()] }),
    },
    ExpoImageManipulator: { manipulate: () => editor },
  }
}
