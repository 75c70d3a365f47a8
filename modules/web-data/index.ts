import { type NativeModule, requireOptionalNativeModule } from 'expo'

declare class WebDataModule extends NativeModule {
  /** Removes the cookies and the storage of all web views. */
  clear(): Promise<void>
}

/** Null in browsers and in Expo Go. */
export const webData = requireOptionalNativeModule<WebDataModule>('WebData')
