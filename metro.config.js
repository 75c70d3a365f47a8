const { execFileSync } = require('node:child_process')
const { createHash } = require('node:crypto')
const fs = require('node:fs')
const path = require('node:path')
const { getDefaultConfig } = require('expo/metro-config')
const { checkRelease, chosenSettings } = require('./settings/check.js')

/**
 * The settings file that the app is built with. Metro reads only files of the project, and "{stamp}" in the address of a
 * sandbox's panel has to become that of its present release: where needed, this is a copy in a folder that git ignores.
 */
function settingsForMetro() {
  const file = chosenSettings()
  const given = fs.readFileSync(file, 'utf8')
  const hasStamps = given.includes('{stamp}')
  if (!hasStamps && !path.relative(__dirname, file).startsWith('..')) return file
  const node = path.join(__dirname, 'node_modules/node/bin/node')
  const script = path.join(__dirname, 'sandbox/panels/stampSettings.ts')
  const text = hasStamps ? execFileSync(node, [script, file]) : given
  // The same name after a change of a panel: a running Metro then sends the new address to the phone.
  const copy = path.join(
    __dirname,
    '.cache/settings',
    `${createHash('sha256').update(given).digest('hex')}.json`,
  )
  fs.mkdirSync(path.dirname(copy), { recursive: true })
  // Another build may be reading the copy.
  const fresh = `${copy}.${process.pid}`
  fs.writeFileSync(fresh, text, { mode: 0o600 })
  fs.renameSync(fresh, copy)
  return copy
}

const isForBrowsers = process.argv.includes('web')

// A browser gets every export as a plain value, which is much less to read. One that a function changes later would
// stay as it was for others: look for such an `export let` in what an update of Expo brings.
if (isForBrowsers) process.env.EXPO_UNSTABLE_LIVE_BINDINGS = '0'

const config = getDefaultConfig(__dirname)
// Written as it is, Chinese takes half the room in a browser's files; Thai or Russian a third.
if (isForBrowsers) config.transformer.minifierConfig.output.ascii_only = false
const settingsFile = settingsForMetro()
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
  if (name.endsWith('/settings/sandbox.json')) return { type: 'sourceFile', filePath: settingsFile }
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
