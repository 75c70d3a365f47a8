import { type ConfigPlugin, withAppBuildGradle } from 'expo/config-plugins'

const DEBUG_KEY = /(?<=^ +release \{[^}]*)\n +signingConfig .*signingConfigs\.debug$/m

/**
 * Keeps releases from being signed with the debug key, which everybody has. Without the company's key they stay
 * unsigned, and no phone installs them.
 */
const withoutDebugKey: ConfigPlugin = (config) =>
  withAppBuildGradle(config, (gradle) => {
    const contents = gradle.modResults.contents.replace(DEBUG_KEY, '')
    const [, , another] = contents.split('signingConfigs.debug')
    if (another)
      throw new Error('Other builds than debug ones are signed with the debug key: see plugins/releaseKey.ts')
    gradle.modResults.contents = contents
    return gradle
  })

export default withoutDebugKey
