import * as ReactNative from 'react-native'
import { QModal, type QModalProps } from '@/components/layers/QModal'
import { TemplateImage, TemplateImageBackground } from '@/components/pictures/TemplateImage'
import { legacyApis } from './legacyApis'
import { storage } from './storage'

/** Not for panels: what belongs to the app alone, or is of former times. */
const WITHHELD = ['PushNotificationIOS', 'Navigator', 'NavigatorIOS', 'BackAndroid', 'DevSettings']

/** Open unless it is told otherwise, as in the screen kit. */
const Modal = ({ visible = true, ...props }: QModalProps) => <QModal {...props} visible={visible} />

const OWN = {
  Image: TemplateImage,
  ImageBackground: TemplateImageBackground,
  AsyncStorage: storage,
  Modal,
}

const kit: Record<string, unknown> = ReactNative
const names = Object.keys(kit)

/** The screen kit as panels see it. An entry is loaded when it is first read. */
export const screenKit: Record<string, unknown> = { ...OWN }

for (const name of new Set([...names, ...Object.keys(legacyApis)])) {
  if (WITHHELD.includes(name) || name in OWN) continue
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
