import { NativeModules } from 'react-native'

/** What home-screen widgets need to ask the servers by themselves. */
export interface WidgetAppInfo {
  token: string
  uid: string | null
  appKey: string
  openUrl: string
  aepUrl: string
  m2mUrl: string
  m2mStageUrl: string
  languageKey: string
  tintColor: string
}

/** The phone's home-screen widgets; a build or a browser without them does nothing. */
export const widgets = {
  setUpAppInfo: (info: WidgetAppInfo) => void NativeModules.RNQenWidgetManager?.setUpAppInfo(info),
}
