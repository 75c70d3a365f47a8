import { type NativeModule, requireOptionalNativeModule } from 'expo'

declare class AndroidInstallModule extends NativeModule {
  /** Always true before Android 8. */
  hasInstallPermission(): Promise<boolean>
  openInstallPermissionPage(): Promise<void>
  /** Opens the phone's installer; false, without opening it, when the file isn't a package of this app. */
  install(uri: string): Promise<boolean>
}

/** Null on iPhones, in browsers and in Expo Go. */
export const nativeInstaller = requireOptionalNativeModule<AndroidInstallModule>('AndroidInstallModule')
