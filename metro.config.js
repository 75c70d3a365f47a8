const { createHash } = require('node:crypto')
const fs = require('node:fs')
const path = require('node:path')
const { getDefaultConfig } = require('expo/metro-config')
const { checkRelease, chosenSettings } = require('./settings/check.js')

/** The bundler reads only what lies in the project: another file is copied to where git doesn't look. */
function inProject(file) {
  if (!path.relative(__dirname, file).startsWith('..')) return file
  const text = fs.readFileSync(file)
  const digest = createHash('sha256').update(text).digest('hex')
  const copy = path.join(__dirname, '.cache/settings', `${digest}.json`)
  fs.mkdirSync(path.dirname(copy), { recursive: true })
  fs.writeFileSync(copy, text, { mode: 0o600 })
  return copy
}

const isForBrowsers = process.argv.includes('web')

// A browser gets every export as a plain value, which is much less to read. One that a function changes later would
// stay as it was for others: look for such an `export let` in what an update of Expo brings.
if (isForBrowsers) process.env.EXPO_UNSTABLE_LIVE_BINDINGS = '0'

const config = getDefaultConfig(__dirname)
// Written as it is, Chinese takes half the room in a browser's files; Thai or Russian a third.
if (isForBrowsers) config.transformer.minifierConfig.output.ascii_only = false
const settingsFile = inProject(chosenSettings())
const committed = path.join(__dirname, 'settings', 'sandbox.json')
const { production } = JSON.parse(fs.readFileSync(settingsFile, 'utf8'))

// Every text, and a browser's styles, elements and waiting work, go through files of ours, which alone reach the screen
// kit's own.
const kit = path.join(path.dirname(require.resolve('react-native/package.json')), 'Libraries')
const stack = path.dirname(require.resolve('@react-navigation/stack/package.json'))
const ours = {
  [path.join(stack, 'lib/module/views/Stack/CardContent.js')]: path.join(
    __dirname,
    'src/navigation/CardContent.tsx',
  ),
  [path.join(kit, 'Text/Text.js')]: path.join(__dirname, 'src/theme/phoneText.ts'),
  [path.join(kit, 'Components/TextInput/TextInput.js')]: path.join(__dirname, 'src/theme/phoneTextInput.ts'),
  [require.resolve('react-native-web/dist/exports/Text')]: path.join(__dirname, 'src/theme/browserText.ts'),
  [require.resolve('react-native-web/dist/exports/StyleSheet')]: path.join(
    __dirname,
    'src/theme/browserStyles.ts',
  ),
  [require.resolve('react-native-web/dist/modules/createDOMProps')]: path.join(
    __dirname,
    'src/theme/browserProps.ts',
  ),
  [require.resolve('react-native-web/dist/exports/InteractionManager')]: path.join(
    __dirname,
    'src/platform/interactions.ts',
  ),
}

/** Pages for people who build the app; a release goes without them. */
const DEVELOPERS = ['/ComponentPage/ComponentPage', '/Developer/pages']

// The settings of a build stand in one file; APP_SETTINGS names another than the sandbox's.
// The stack would bring a browser the whole screen kit for something that phones no longer have.
config.resolver.resolveRequest = (context, name, platform) => {
  if (production && DEVELOPERS.some((page) => name.endsWith(page))) return { type: 'empty' }
  if (platform === 'web' && name === '../InteractionManager') return { type: 'empty' }
  if (name.endsWith('/settings/sandbox.json') && settingsFile !== committed) {
    return { type: 'sourceFile', filePath: settingsFile }
  }
  if (name === 'color' && context.originModulePath.includes('@react-navigation')) {
    return { type: 'sourceFile', filePath: path.join(__dirname, 'src/navigation/Color.ts') }
  }
  const found = context.resolveRequest(context, name, platform)
  const own = ours[found.filePath]
  return own && context.originModulePath !== own ? { type: 'sourceFile', filePath: own } : found
}

// A module runs when it is first used, not when the app loads: a start pays only for what it shows.
const { getTransformOptions } = config.transformer
config.transformer.getTransformOptions = async (entries, build, ...given) => {
  if (!build.dev) checkRelease(build.platform)
  const options = await getTransformOptions?.(entries, build, ...given)
  return { ...options, transform: { ...options?.transform, inlineRequires: true } }
}

module.exports = config
