import { appendFileSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { type ConfigPlugin, withDangerousMod } from 'expo/config-plugins'

/**
 * The library that makes videos smaller finds its own classes by their names, and names others that no phone needs:
 * without these rules a release doesn't build, or fails at the first video.
 */
const RULES = `
-keep class org.mp4parser.** { *; }
-dontwarn org.mp4parser.**
-dontwarn org.aspectj.**
-dontwarn org.slf4j.**
`

/** What Android's minifier leaves as it is. */
const withReleaseRules: ConfigPlugin = (config) =>
  withDangerousMod(config, [
    'android',
    (android) => {
      const file = join(android.modRequest.platformProjectRoot, 'app/proguard-rules.pro')
      if (!readFileSync(file, 'utf8').includes(RULES)) appendFileSync(file, RULES)
      return android
    },
  ])

export default withReleaseRules
