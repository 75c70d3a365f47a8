import { type NativeModule, requireOptionalNativeModule } from 'expo'

declare class AppStarterModule extends NativeModule {
  /** Opens the app with this package name; false when the phone doesn't have it, or hides it from this one. */
  start(name: string): Promise<boolean>
}

/** Null on iPhones, in browsers and in Expo Go. */
export const appStarter = requireOptionalNativeModule<AppStarterModule>('AppStarter')
