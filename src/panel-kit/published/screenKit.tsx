import * as ReactNative from 'react-native'
import { QModal, type QModalProps } from '@/components/layers/QModal'
import { TemplateImage, TemplateImageBackground } from '@/components/pictures/TemplateImage'
import { legacyApis } from './legacyApis'
import { storage } from './storage'

/** Members of React Native that panels don't get: only for the app, or removed long ago. */
const WITHHELD = ['PushNotificationIOS', 'Navigator', 'NavigatorIOS', 'BackAndroid', 'DevSettings']

/** Open by default, like React Native's. */
const Modal = ({ visible = true, ...props }: QModalProps) => <QModal {...props} visible={visible} />

const REPLACEMENTS = {
  Image: TemplateImage,
  ImageBackground: TemplateImageBackground,
  AsyncStorage: storage,
  Modal,
}

const kit: Record<string, unknown> = ReactNative
const names = Object.keys(kit)

/** React Native as panels see it. Each member is loaded when it is first read. */
export const screenKit: Record<string, unknown> = { ...REPLACEMENTS }

for (const name of new Set([...names, ...Object.keys(legacyApis)])) {
  if (WITHHELD.includes(name) || name in REPLACEMENTS) continue
  Object.defineProperty(screenKit, name, {
    configurable: true,
    enumerable: true,
    get() {
      const entry = names.includes(name) ? kit[name] : undefined
      const value = legacyApis[name] ? legacyApis[name](entry) : entry
      Object.defineProperty(screenKit, name, { value, writable: true, configurable: true, enumerable: true })
      return value
    },
  })
}
