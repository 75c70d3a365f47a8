const { execFileSync } = require('node:child_process')
const { createHash } = require('node:crypto')
const fs = require('node:fs')
const path = require('node:path')
const { getDefaultConfig } = require('expo/metro-config')
const { checkRelease, chosenSettings } = require('./settings/check.js')

/**
 * The settings file for this build. It is a copy in a folder that git ignores if the chosen file lies outside of the
 * project, where Metro reads nothing, or if it names panels of the sandbox: "{stamp}" in their addresses is filled in.
 */
function settingsForMetro() {
  const file = chosenSettings()
  const given = fs.readFileSync(file, 'utf8')
  const hasStamps = given.includes('{stamp}')
  if (!hasStamps && !path.relative(__dirname, file).startsWith('..')) return file
  const node = path.join(__dirname, 'node_modules/node/bin/node')
  const script = path.join(__dirname, 'sandbox/panels/stampSettings.ts')
  const text = hasStamps ? execFileSync(node, [script, file]) : given
  // The name only depends on the chosen file: when a panel has changed, a running Metro reads the same copy again.
  const name = createHash('sha256').update(given).digest('hex')
  const copy = path.join(__dirname, '.cache/settings', `${name}.json`)
  fs.mkdirSync(path.dirname(copy), { recursive: true })
  // Renamed when it is whole, since another build may be reading the copy.
  const partial = `${copy}.${process.pid}`
  fs.writeFileSync(partial, text, { mode: 0o600 })
  fs.renameSync(partial, copy)
  return copy
}

const isForBrowsers = process.argv.includes('web')

// Exports of modules are plain values in browsers, which makes the files much smaller. An `export let` that changes later
// keeps its first value in the modules that import it: look for one in packages after an update.
if (isForBrowsers) process.env.EXPO_UNSTABLE_LIVE_BINDINGS = '0'

const config = getDefaultConfig(__dirname)
// Without \u escapes, Chinese texts take half the space in the browser's files, and Thai or Russian ones a third.
if (isForBrowsers) config.transformer.minifierConfig.output.ascii_only = false
const settingsFile = settingsForMetro()
const { production } = JSON.parse(fs.readFileSync(settingsFile, 'utf8'))

const NOTHING = ''

/** Files that are replaced by one of ours or left out. Each replacement says why, and can import the original. */
const replacements = {
  'settings/sandbox.json': settingsFile,
  // Pages for developers, which releases don't have.
  ...(production && {
    'src/screens/ComponentPage/ComponentPage.tsx': NOTHING,
    'src/screens/Developer/pages.ts': NOTHING,
  }),
  'node_modules/@react-navigation/stack/lib/module/views/Stack/CardContent.js':
    'src/navigation/CardContent.tsx',
  'node_modules/@react-navigation/bottom-tabs/node_modules/color/index.js': 'src/navigation/Color.ts',
  'node_modules/@react-navigation/elements/node_modules/color/index.js': 'src/navigation/Color.ts',
  'node_modules/@react-navigation/stack/node_modules/color/index.js': 'src/navigation/Color.ts',
}

const phoneReplacements = {
  'node_modules/react-native/Libraries/Text/Text.js': 'src/theme/phoneText.ts',
  'node_modules/react-native/Libraries/Components/TextInput/TextInput.js': 'src/theme/phoneTextInput.ts',
}

const browserReplacements = {
  'node_modules/react-native-web/dist/exports/Text/index.js': 'src/theme/browserText.ts',
  'node_modules/react-native-web/dist/exports/StyleSheet/index.js': 'src/theme/browserStyles.ts',
  'node_modules/react-native-web/dist/modules/createDOMProps/index.js': 'src/theme/browserProps.ts',
  'node_modules/react-native-web/dist/exports/InteractionManager/index.js': 'src/platform/interactions.ts',
  // React Navigation can do without it, and it imports all of react-native-web: 30 KB more before the first page.
  'node_modules/@react-navigation/stack/lib/module/views/InteractionManager.js': NOTHING,
}

const absolute = (files) =>
  new Map(
    Object.entries(files).map(([file, own]) => [
      path.join(__dirname, file),
      own && path.resolve(__dirname, own),
    ]),
  )
const forPhones = absolute({ ...replacements, ...phoneReplacements })
const forBrowsers = absolute({ ...replacements, ...browserReplacements })
const replacementsFor = (platform) => (platform === 'web' ? forBrowsers : forPhones)

/** What has been replaced so far, as "platform file". */
const replaced = new Set()

config.resolver.resolveRequest = (context, name, platform) => {
  const found = context.resolveRequest(context, name, platform)
  const own = replacementsFor(platform).get(found.filePath)
  if (own === undefined || own === context.originModulePath) return found
  replaced.add(`${platform} ${found.filePath}`)
  return own === NOTHING ? { type: 'empty' } : { type: 'sourceFile', filePath: own }
}

/** Stops a build in which a replacement has no effect any more, such as after an update that has renamed a file. */
config.serializer.experimentalSerializerHook = ({ transformOptions: { dev, platform } }) => {
  // Development builds leave out pages until they are opened.
  if (dev) return
  const unused = [...replacementsFor(platform).keys()].filter((file) => !replaced.has(`${platform} ${file}`))
  if (!unused.length) return
  const files = unused.map((file) => path.relative(__dirname, file)).join(', ')
  throw new Error(
    `metro.config.js replaces files that the app (${platform}) doesn't import. Has an update renamed them? ${files}`,
  )
}

// Modules run when they are first used, not when the app loads: a start only runs those that the first page needs.
const { getTransformOptions } = config.transformer
config.transformer.getTransformOptions = async (entries, build, ...given) => {
  if (!build.dev) checkRelease(build.platform)
  const options = await getTransformOptions?.(entries, build, ...given)
  return { ...options, transform: { ...options?.transform, inlineRequires: true } }
}

module.exports = config
