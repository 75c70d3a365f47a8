/*
 * Gives the iPhone's permission prompts their texts, taken from the app's own translation tables.
 * One mod puts the English reasons into Info.plist, and a second adds a localized set to the Xcode
 * project for each JSON file in the tables' folder. Both run when the native project is generated,
 * and both build their texts with the same function.
 */
import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { type ConfigPlugin, IOSConfig, withInfoPlist, withXcodeProject } from 'expo/config-plugins'

const TABLES = 'src/config/i18n/texts'

/** For each permission that an iPhone asks for, the key of the app's text that gives the reason. */
const REASONS = {
  NSBluetoothAlwaysUsageDescription: 'BLUETOOTH_SCAN_PERMISSION_TIPS_FEATURE_5',
  NSCalendarsFullAccessUsageDescription: '同步接种日程需要访问您的手机日历，请先开启日历权限。',
  NSCalendarsUsageDescription: '同步接种日程需要访问您的手机日历，请先开启日历权限。',
  NSCameraUsageDescription: 'CAMERA_PERMISSION_TIPS_FEATURE_5',
  NSContactsUsageDescription: 'CONTACTS_PERMISSION_TIPS_FEATURE_5',
  NSLocalNetworkUsageDescription: 'LOCAL_NETWORK_TIP',
  NSLocationAlwaysAndWhenInUseUsageDescription: 'LOCATION_ALWAYS_PERMISSION_TIPS_FEATURE_5',
  NSLocationAlwaysUsageDescription: 'LOCATION_ALWAYS_PERMISSION_TIPS_FEATURE_5',
  NSLocationWhenInUseUsageDescription: 'LOCATION_PERMISSION_TIPS_FEATURE_5',
  NSMicrophoneUsageDescription: 'MICROPHONE_PERMISSION_TIPS_FEATURE_5',
  NSPhotoLibraryAddUsageDescription: 'CAMERA_ROLL_PERMISSION_TIPS_FEATURE_5',
  NSPhotoLibraryUsageDescription: 'CAMERA_ROLL_PERMISSION_TIPS_FEATURE_5',
  NSSiriUsageDescription: 'SIRI_PERMISSION_TIPS_FEATURE_5',
}

function reasons(root: string, language: string, appName: string) {
  const table = (code: string) => JSON.parse(readFileSync(join(root, TABLES, `${code}.json`), 'utf8'))
  const own = table(language)
  // Keys that are Chinese phrases are their own Chinese text.
  const others = language === 'zh' ? {} : table('en')
  // A key that a language lacks falls back to English, then to itself: with LOCAL_NETWORK_TIP in
  // neither table, the prompt would read "LOCAL_NETWORK_TIP". An empty text counts as present,
  // since ?? skips only null and undefined.
  const text = (key: string): string => own[key] ?? others[key] ?? key
  return Object.fromEntries(
    Object.entries(REASONS).map(([name, key]) => [name, text(key).replace('{{AppName}}', appName)]),
  )
}

/** Adds the reasons for permissions in every language. As `locales` of app.config.ts they would be in the app twice. */
const withIosTexts: ConfigPlugin = (config) => {
  const inEnglish = withInfoPlist(config, (plist) => {
    const { projectRoot } = plist.modRequest
    // Overwrites reasons already set under these names and leaves the other entries of Info.plist
    // alone.
    Object.assign(plist.modResults, reasons(projectRoot, 'en', config.name))
    return plist
  })
  return withXcodeProject(inEnglish, async (xcode) => {
    const { projectRoot } = xcode.modRequest
    const languages = readdirSync(join(projectRoot, TABLES))
      .filter((name) => name.endsWith('.json'))
      .map((name) => name.slice(0, -'.json'.length))
    // The table is still read as 'zh'; only the project gets 'zh-Hans', the code iOS has for
    // Simplified Chinese.
    const locales = Object.fromEntries(
      languages.map((code) => [code === 'zh' ? 'zh-Hans' : code, reasons(projectRoot, code, config.name)]),
    )
    // The locales go into a copy, so that they reach this call without staying in the config.
    xcode.modResults = await IOSConfig.Locales.setLocalesAsync(
      { ...xcode, locales },
      { projectRoot, project: xcode.modResults },
    )
    return xcode
  })
}

export default withIosTexts
