import type { ExpoConfig } from 'expo/config'
import { version } from './package.json'

const config: ExpoConfig = {
  name: 'TAVEMI塔维米',
  slug: 'baby-appliances',
  scheme: 'tavemi',
  version,
  orientation: 'portrait',
  userInterfaceStyle: 'automatic',
  icon: './src/assets/images/app/icon.png',
  android: { package: 'com.example.babyappliances', predictiveBackGestureEnabled: false },
  ios: { bundleIdentifier: 'com.example.babyappliances', usesAppleSignIn: true },
  web: { bundler: 'metro', output: 'single', favicon: './src/assets/images/app/icon.png' },
}

export default config
