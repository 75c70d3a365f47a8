import { appendFileSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { type ConfigPlugin, withDangerousMod } from 'expo/config-plugins'

/**
 * react-native-compressor makes videos smaller with mp4parser, which finds its own classes by their names and mentions
 * others that no phone needs: without these rules a release doesn't build, or fails at the first video.
 */
const RULES = `
-keep class org.mp4parser.** { *; }
-dontwarn org.mp4parser.**
-dontwarn org.aspectj.**
-dontwarn org.slf4j.**
`

/** Adds the rules for R8, which shortens and renames the classes of an Android release. */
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
