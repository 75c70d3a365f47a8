import { type NativeModule, requireOptionalNativeModule } from 'expo'

declare class PhoneFactsModule extends NativeModule {
  /** From 0 to 1; null when the phone doesn't know. */
  batteryLevel(): Promise<number | null>
  /** Android only: package name of the store that installed the app; null after an installation by cable. */
  installer(): Promise<string | null>
  /** Android only: the id of the task (an entry of the recent apps) in which the app runs. */
  task(): Promise<number | null>
  /** Android only: address of the folder for logs, which people can open from a computer. It is made if necessary. */
  logFolder?(): string | null
  /** Android only: value of a `<meta-data>` entry of the manifest. */
  metaData(name: string): Promise<string | null>
}

/** Null in browsers and in Expo Go. */
export const nativeFacts = requireOptionalNativeModule<PhoneFactsModule>('PhoneFacts')
