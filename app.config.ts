import type { ExpoConfig } from 'expo/config'
import { version } from './package.json'

/** App stores only accept a release with a higher build number than the last one: 1.9.31 makes 1009031. */
const build = version.split('.').reduce((number, part) => number * 1000 + Number(part), 0)

const config: ExpoConfig = {
  name: 'TAVEMI塔维米',
  slug: 'baby-appliances',
  // Android compares schemes case-sensitively, and browsers write them in lower case.
  scheme: ['tavemi', 'TavemiSmartHome', 'tavemismarthome'],
  version,
  orientation: 'portrait',
  // With "light" the phone hides its dark mode from the app, which only follows it in builds with all features.
  userInterfaceStyle: process.env.EXPO_PUBLIC_ALL_FEATURES === '1' ? 'automatic' : 'light',
  icon: './src/assets/images/app/icon.png',
  android: {
    package: 'com.tavemi.app2',
    versionCode: build,
    allowBackup: false,
    predictiveBackGestureEnabled: false,
    adaptiveIcon: {
      foregroundImage: './src/assets/images/app/icon-foreground.png',
      monochromeImage: './src/assets/images/app/icon-monochrome.png',
      backgroundColor: '#F08A57',
    },
    // All permissions of the finished app, whether its own code or a library needs them.
    permissions: [
      'INTERNET',
      'ACCESS_NETWORK_STATE',
      'ACCESS_WIFI_STATE',
      'ACCESS_COARSE_LOCATION',
      'ACCESS_FINE_LOCATION',
      'ACCESS_BACKGROUND_LOCATION',
      'BLUETOOTH_SCAN',
      'BLUETOOTH_CONNECT',
      'CAMERA',
      'RECORD_AUDIO',
      'READ_EXTERNAL_STORAGE',
      'WRITE_EXTERNAL_STORAGE',
      'READ_CONTACTS',
      'READ_CALENDAR',
      'WRITE_CALENDAR',
      'POST_NOTIFICATIONS',
      'RECEIVE_BOOT_COMPLETED',
      'MODIFY_AUDIO_SETTINGS',
      'VIBRATE',
      'SYSTEM_ALERT_WINDOW',
      'REQUEST_INSTALL_PACKAGES',
    ],
    blockedPermissions: [
      // Pictures are chosen in the phone's own picker: the app never reads the album.
      ...['AUDIO', 'IMAGES', 'VIDEO', 'VISUAL_USER_SELECTED'].map((kind) => `READ_MEDIA_${kind}`),
      'WRITE_CONTACTS',
      // Google Play asks for the reasons of these two, and no page of its build needs them.
      ...(process.env.STORE_CHANNEL === 'google'
        ? ['ACCESS_BACKGROUND_LOCATION', 'REQUEST_INSTALL_PACKAGES']
        : []),
    ],
  },
  ios: {
    bundleIdentifier: 'com.tavemi.app2',
    buildNumber: `${build}`,
    usesAppleSignIn: true,
    entitlements: { 'com.apple.developer.networking.wifi-info': true },
    // Plain HTTP works in the local network only, for the computer that a development build is loaded from.
    infoPlist: { NSAppTransportSecurity: { NSAllowsArbitraryLoads: false, NSAllowsLocalNetworking: true } },
  },
  web: { bundler: 'metro', output: 'single', favicon: './src/assets/images/app/icon.png' },
  // Splits the browser's bundle by page; modules that several pages share get files of their own.
  experiments: { chunking: { mode: 'granular' } },
  plugins: [
    // By path, not imported: Expo then compiles their TypeScript, whatever Node.js Gradle and Xcode use.
    './plugins/iosTexts.ts',
    './plugins/otherApps.ts',
    './plugins/androidManifest.ts',
    './plugins/releaseKey.ts',
    './plugins/releaseRules.ts',
    // No right-to-left layout, even in Arabic: dials and sliders count from the left.
    ['expo-localization', { supportsRTL: false }],
    // The app adds vaccinations to the calendar and never uses reminders.
    ['expo-calendar', { remindersPermission: false }],
    [
      'expo-splash-screen',
      { image: './src/assets/images/app/splash.png', imageWidth: 160, backgroundColor: '#FFFFFF' },
    ],
    [
      'react-native-permissions',
      {
        iosPermissions: [
          'Bluetooth',
          'Calendars',
          'Camera',
          'Contacts',
          'LocationAlways',
          'LocationWhenInUse',
          'Microphone',
          'Notifications',
          'PhotoLibrary',
          'Siri',
        ],
      },
    ],
  ],
}

export default config
