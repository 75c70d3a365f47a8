import { NativeModules } from 'react-native'
import { keptWidgets } from './kept'
import type { Widgets } from './types'

const native = NativeModules.RNQenWidgetManager

const CALLS = {
  control: ['saveControlDeviceList', 'getControlDeviceList'],
  state: ['saveStateDeviceList', 'getStateDeviceList'],
  scene: ['saveSceneList', 'getSceneList'],
} as const

const done = (start: (end: () => void) => unknown) => new Promise<void>((resolve) => void start(resolve))

const NOBODY = {
  token: '',
  uid: null,
  appKey: '',
  openUrl: '',
  aepUrl: '',
  m2mUrl: '',
  m2mStageUrl: '',
  languageKey: '',
  tintColor: '',
}

const nativeWidgets: Widgets = {
  save: (kind, entries) => done((end) => native[CALLS[kind][0]](entries, end)),
  read: async (kind) => (await native[CALLS[kind][1]]())?.data,
  setUpAppInfo: async (info) => native.setUpAppInfo(info),
  async clearAllData() {
    // A widget that only forgets its lists would keep the token.
    native.setUpAppInfo(NOBODY)
    await done((end) => native.clearAllData(end))
  },
}

/** The widgets' native part, where a build has it; else the app keeps what they would show. */
export const widgets: Widgets = native ? nativeWidgets : keptWidgets
