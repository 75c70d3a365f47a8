import type { ExpoConfig } from 'expo/config'
import { version } from './package.json'

const config: ExpoConfig = {
  name: 'TAVEMI塔维米',
  slug: 'baby-appliances',
  // Android tells capitals apart, and browsers make them small.
  scheme: ['tavemi', 'TavemiSmartHome', 'tavemismarthome'],
  version,
  orientation: 'portrait',
  userInterfaceStyle: 'automatic',
  icon: './src/assets/images/app/icon.png',
  android: {
    package: 'com.example.babyappliances',
    predictiveBackGestureEnabled: false,
    adaptiveIcon: {
      foregroundImage: './src/assets/images/app/icon-foreground.png',
      monochromeImage: './src/assets/images/app/icon-monochrome.png',
      backgroundColor: '#F08A57',
    },
    permissions: [
      'ACCESS_FINE_LOCATION',
      'ACCESS_BACKGROUND_LOCATION',
      'BLUETOOTH_SCAN',
      'BLUETOOTH_CONNECT',
      'CAMERA',
      'RECORD_AUDIO',
      'READ_MEDIA_IMAGES',
      'READ_EXTERNAL_STORAGE',
      'WRITE_EXTERNAL_STORAGE',
      'READ_CONTACTS',
      'READ_CALENDAR',
      'WRITE_CALENDAR',
      'POST_NOTIFICATIONS',
    ],
  },
  ios: {
    bundleIdentifier: 'com.example.babyappliances',
    usesAppleSignIn: true,
    entitlements: { 'com.apple.developer.networking.wifi-info': true },
    infoPlist: {
      NSLocationWhenInUseUsageDescription: '用于查找附近的设备和显示当地天气',
      NSLocationAlwaysAndWhenInUseUsageDescription: '用于在您到家或离家时执行场景',
      NSBluetoothAlwaysUsageDescription: '用于连接您的吸奶器、冲奶机等设备',
      NSLocalNetworkUsageDescription: '用于在家中的网络里查找和控制设备',
      NSCameraUsageDescription: '用于扫描二维码和拍摄照片',
      NSMicrophoneUsageDescription: '用于语音提问',
      NSPhotoLibraryUsageDescription: '用于选择头像和上传照片',
      NSPhotoLibraryAddUsageDescription: '用于保存分享的图片',
      NSContactsUsageDescription: '用于选择紧急联系人',
      NSCalendarsFullAccessUsageDescription: '用于把疫苗接种计划写入日历',
      NSSiriUsageDescription: '用于通过 Siri 执行场景',
    },
  },
  web: { bundler: 'metro', output: 'single', favicon: './src/assets/images/app/icon.png' },
  plugins: [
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
