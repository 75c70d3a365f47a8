import { mkdirSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { AndroidConfig, type ConfigPlugin, withAndroidManifest, withDangerousMod } from 'expo/config-plugins'

const STORES =
  'root file database sharedpref external device_root device_file device_database device_sharedpref'
const EVERYTHING = STORES.split(' ')
  .map((domain) => `    <exclude domain="${domain}" path="."/>`)
  .join('\n')

// From Android 12 on, `allowBackup` alone doesn't keep what is stored from moving to the owner's next phone.
const NOTHING_LEAVES = `<?xml version="1.0" encoding="utf-8"?>
<data-extraction-rules>
  <cloud-backup>
${EVERYTHING}
  </cloud-backup>
  <device-transfer>
${EVERYTHING}
  </device-transfer>
</data-extraction-rules>
`

/** What the config has no words for: Bluetooth before Android 12, and no copies of what the app stores. */
export const withOwnManifest: ConfigPlugin = (config) => {
  const declared = withAndroidManifest(config, (android) => {
    const { manifest } = android.modResults
    const untilAndroid11 = ['android.permission.BLUETOOTH', 'android.permission.BLUETOOTH_ADMIN'].map(
      (name) => ({ $: { 'android:name': name, 'android:maxSdkVersion': '30' } }),
    )
    const others = manifest['uses-permission']?.filter(
      ({ $ }) => !untilAndroid11.some((own) => own.$['android:name'] === $['android:name']),
    )
    manifest['uses-permission'] = [...(others ?? []), ...untilAndroid11]
    const application = AndroidConfig.Manifest.getMainApplicationOrThrow(android.modResults)
    application.$['android:dataExtractionRules'] = '@xml/data_extraction_rules'
    return android
  })
  return withDangerousMod(declared, [
    'android',
    (android) => {
      const folder = join(android.modRequest.platformProjectRoot, 'app/src/main/res/xml')
      mkdirSync(folder, { recursive: true })
      writeFileSync(join(folder, 'data_extraction_rules.xml'), NOTHING_LEAVES)
      return android
    },
  ])
}
