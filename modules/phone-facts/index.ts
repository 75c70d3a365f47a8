import { type NativeModule, requireOptionalNativeModule } from 'expo'

declare class PhoneFactsModule extends NativeModule {
  /** From 0 to 1; null when the phone doesn't know. */
  batteryLevel(): Promise<number | null>
  /** Android only: the package that installed the app; null for one that came by cable. */
  installer(): Promise<string | null>
  /** Android only: the id of the task (an entry of the recent apps) in which the app runs. */
  task(): Promise<number | null>
  /** Android only: a named text of the manifest. */
  metaData(name: string): Promise<string | null>
}

/** Null where the app runs without its native part. */
export const nativeFacts = requireOptionalNativeModule<PhoneFactsModule>('PhoneFacts')
