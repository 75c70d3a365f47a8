// Checks the settings that APP_SETTINGS names, and the permissions, backups and links to other apps of phone builds.
import { existsSync, readFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { join } from 'node:path'
import { bin, root, run } from './lib.mjs'

const require = createRequire(import.meta.url)
const { chosenSettings } = require('../settings/check.js')
const { getConfig } = require('expo/config')

/**
 * Faults are gathered so that one run shows them all; only a failing `expo config` ends the run
 * early.
 */
const faults = []
try {
  chosenSettings()
} catch (error) {
  faults.push(error.message)
}

/**
 * Introspection works out the native settings with all plugins applied, without writing the native
 * projects.
 */
const { code, output } = await run(bin('expo'), ['config', '--type', 'introspect', '--json'])
if (code !== 0) {
  console.error(output)
  process.exit(code)
}
/**
 * Other output may come before the JSON, so parsing starts at the first brace.
 */
const { android, ios } = JSON.parse(output.slice(output.indexOf('{')))._internal.modResults

/**
 * Shortens android.permission.CAMERA to CAMERA, the form in which the lists are compared.
 */
const nameOf = (permission) => permission.split('.').at(-1)
/**
 * Without plugins, these are the lists that the app's own config states, not what plugins add to
 * them. That difference is what the comparison below looks for.
 */
const { permissions, blockedPermissions } = getConfig(root, { skipPlugins: true }).exp.android
const { 'uses-permission': requested, application } = android.manifest.manifest
// Permissions for old phones alone are declared in plugins/androidManifest.ts.
const wanted = requested
  .filter(({ $ }) => $['tools:node'] !== 'remove' && !$['android:maxSdkVersion'])
  .map(({ $ }) => [nameOf($['android:name']), 'a plugin'])
const { dependencies } = JSON.parse(readFileSync(join(root, 'package.json'), 'utf8'))
// Permissions of libraries are merged into the app when it is built, so the introspected manifest
// doesn't show them. Their own manifests are read instead, for direct dependencies alone.
for (const name of Object.keys(dependencies)) {
  const file = join(root, 'node_modules', name, 'android/src/main/AndroidManifest.xml')
  if (!existsSync(file)) continue
  for (const [, permission] of readFileSync(file, 'utf8').matchAll(
    /<uses-permission[^>]*"android\.permission\.(\w+)"/g,
  ))
    wanted.push([permission, name])
}
// Naming or blocking a permission both settle it. One that several packages ask for gives a fault
// for each of them, so every source is visible.
for (const [permission, from] of wanted) {
  if ([...permissions, ...blockedPermissions].includes(permission)) continue
  faults.push(`app.config.ts neither names nor blocks the permission ${permission}, which ${from} asks for`)
}

const questions = readFileSync(join(root, 'src/platform/permissions/index.ts'), 'utf8')
// Here blocking isn't enough: a permission that the app asks for while running has to be among the
// named ones.
for (const [, permission] of questions.matchAll(/\bANDROID\.(\w+)/g)) {
  if (!permissions.includes(permission))
    faults.push(`Android refuses ${permission} without asking the user: app.config.ts doesn't name it`)
}

const { 'android:allowBackup': backup, 'android:dataExtractionRules': rules } = application[0].$
if (backup !== 'false' || rules !== '@xml/data_extraction_rules')
  faults.push('Android would copy the stored data of the app into its backups')

// Phones hide other apps from one that doesn't declare them: a newer version or a voice assistant would be out of reach.
const { queries } = android.manifest.manifest
/**
 * Android lists other apps by package name, iOS by URL scheme. The keys must match the words `iOS`
 * and `android` that the pattern below captures.
 */
const declared = {
  android: new Set(queries.flatMap((query) => (query.package ?? []).map(({ $ }) => $['android:name']))),
  iOS: new Set(ios.infoPlist.LSApplicationQueriesSchemes),
}
const platforms = readFileSync(join(root, 'src/screens/VoicePlatforms/platforms.ts'), 'utf8')
// A scheme is written with its `://` in the platform list but declared without it, so that part is
// cut off before the lookup. Package names pass unchanged.
for (const [, system, way] of platforms.matchAll(/\b(iOS|android): '([^']+)'/g)) {
  if (!declared[system].has(way.replace('://', '')))
    faults.push(`plugins/otherApps.ts doesn't name ${way}: phones would say that the app isn't there`)
}

for (const [name, text] of Object.entries(ios.infoPlist)) {
  // expo-location has code for motion data, which the app never runs.
  if (name === 'NSMotionUsageDescription') continue
  // A text counts as absent if it still holds the product name's placeholder or consists of
  // capitals, digits and underscores alone, as a key like CAMERA_TEXT would.
  if (/^NS\w+UsageDescription$/.test(name) && /\$\(PRODUCT_NAME\)|^[A-Z\d_]+$/.test(text))
    faults.push(`plugins/iosTexts.ts has no text for ${name}`)
}

for (const fault of faults) console.error(fault)
// Any fault makes the exit code 1, so a calling script stops there.
process.exit(faults.length ? 1 : 0)
