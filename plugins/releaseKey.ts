import { type ConfigPlugin, withAppBuildGradle } from 'expo/config-plugins'

const DEBUG_KEY = /(?<=^ +release \{[^}]*)\n +signingConfig .*signingConfigs\.debug$/m

/** Everybody has the debug key. A release without the company's own is one that no phone installs. */
const withoutDebugKey: ConfigPlugin = (config) =>
  withAppBuildGradle(config, (gradle) => {
    const contents = gradle.modResults.contents.replace(DEBUG_KEY, '')
    const [, , another] = contents.split('signingConfigs.debug')
    if (another)
      throw new Error('Not only debug builds are signed with the debug key: see plugins/releaseKey.ts')
    gradle.modResults.contents = contents
    return gradle
  })

export default withoutDebugKey
