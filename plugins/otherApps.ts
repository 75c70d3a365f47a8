import { type ConfigPlugin, withAndroidManifest, withInfoPlist } from 'expo/config-plugins'

/** Schemes of the links that the app opens in other apps. Phones hide apps from it that aren't declared here. */
const LINKS = {
  android: ['https', 'market', 'tel'],
  ios: [
    'itms-apps',
    'tel',
    'alexa',
    'googlehome',
    'mihome',
    'assistant',
    'weixin',
    'weixinULAPI',
    'weixinURLParamsAPI',
    'snssdk1128',
  ],
}
/** Package names of the Android apps that the app looks for. */
const PACKAGES = [
  'com.amazon.dee.app',
  'com.google.android.apps.chromecast.app',
  'com.xiaomi.smarthome',
  'com.alibaba.ailabs.tg',
  'com.xiaodu.smartspeaker',
  // Pictures are shared with these two.
  'com.tencent.mm',
  'com.ss.android.ugc.aweme',
]

const withOtherApps: ConfigPlugin = (config) => {
  const onAndroid = withAndroidManifest(config, (android) => {
    const { manifest } = android.modResults
    const intent = LINKS.android.map((scheme) => ({
      action: [{ $: { 'android:name': 'android.intent.action.VIEW' } }],
      data: [{ $: { 'android:scheme': scheme } }],
    }))
    const apps = PACKAGES.map((name) => ({ $: { 'android:name': name } }))
    manifest.queries = [...(manifest.queries ?? []), { intent, package: apps }]
    return android
  })
  return withInfoPlist(onAndroid, (plist) => {
    const { LSApplicationQueriesSchemes: known = [] } = plist.modResults
    plist.modResults.LSApplicationQueriesSchemes = [...new Set([...known, ...LINKS.ios])]
    return plist
  })
}

export default withOtherApps
