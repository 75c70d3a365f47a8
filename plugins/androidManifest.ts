import { mkdirSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { AndroidConfig, type ConfigPlugin, withAndroidManifest, withDangerousMod } from 'expo/config-plugins'

const STORES =
  'root file database sharedpref external device_root device_file device_database device_sharedpref'
const EVERYTHING = STORES.split(' ')
  .map((domain) => `    <exclude domain="${domain}" path="."/>`)
  .join('\n')

// From Android 12 on, `allowBackup` alone doesn't keep the app's data from being copied to the owner's next phone.
const NO_DATA_EXTRACTION = `<?xml version="1.0" encoding="utf-8"?>
<data-extraction-rules>
  <cloud-backup>
${EVERYTHING}
  </cloud-backup>
  <device-transfer>
${EVERYTHING}
  </device-transfer>
</data-extraction-rules>
`

// expo-notifications brings Firebase, which nobody uses here; it would start with the app.
const FIREBASE = 'com.google.firebase.provider.FirebaseInitProvider'
const FIREBASE_MESSAGES = 'expo.modules.notifications.service.ExpoFirebaseMessagingService'

/** The shop that the build is for: newer versions are looked for there. */
const CHANNEL = process.env.STORE_CHANNEL || 'default'

/**
 * Manifest entries that app.config.ts can't express: Bluetooth before Android 12, no backup of the app's data, and no
 * Firebase.
 */
const withOwnManifest: ConfigPlugin = (config) => {
  const declared = withAndroidManifest(config, (android) => {
    const { manifest } = android.modResults
    const untilAndroid11 = ['android.permission.BLUETOOTH', 'android.permission.BLUETOOTH_ADMIN'].map(
      (name) => ({ $: { 'android:name': name, 'android:maxSdkVersion': '30' } }),
    )
    const others = manifest['uses-permission']?.filter(
      ({ $ }) => !untilAndroid11.some((own) => own.$['android:name'] === $['android:name']),
    )
    manifest['uses-permission'] = [...(others ?? []), ...untilAndroid11]
    // Expo's type lacks `provider`.
    const application: ReturnType<typeof AndroidConfig.Manifest.getMainApplicationOrThrow> & {
      provider?: object[]
    } = AndroidConfig.Manifest.getMainApplicationOrThrow(android.modResults)
    application.$['android:dataExtractionRules'] = '@xml/data_extraction_rules'
    AndroidConfig.Manifest.addMetaDataItemToMainApplication(application, 'STORE_CHANNEL', CHANNEL)
    AndroidConfig.Manifest.ensureToolsAvailable(android.modResults)
    const without = (name: string) => ({ $: { 'android:name': name, 'tools:node': 'remove' as const } })
    application.provider = [...(application.provider ?? []), without(FIREBASE)]
    application.service = [...(application.service ?? []), without(FIREBASE_MESSAGES)]
    return android
  })
  return withDangerousMod(declared, [
    'android',
    (android) => {
      const folder = join(android.modRequest.platformProjectRoot, 'app/src/main/res/xml')
      mkdirSync(folder, { recursive: true })
      writeFileSync(join(folder, 'data_extraction_rules.xml'), NO_DATA_EXTRACTION)
      return android
    },
  ])
}

export default withOwnManifest
