import { type NativeModule, requireOptionalNativeModule } from 'expo'

type Save = (entries: object[]) => Promise<void>
type Read = () => Promise<{ data?: any[] | null }>

declare class WidgetStoreModule extends NativeModule {
  saveControlDeviceList: Save
  saveStateDeviceList: Save
  saveSceneList: Save
  getControlDeviceList: Read
  getStateDeviceList: Read
  getSceneList: Read
  /** Removes all three lists. */
  clearAllData(): Promise<void>
}

/** Null in browsers and in Expo Go. */
export const widgetStore = requireOptionalNativeModule<WidgetStoreModule>('RNQenWidgetManager')
