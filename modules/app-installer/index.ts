import { type NativeModule, requireOptionalNativeModule } from 'expo'

declare class AndroidInstallModule extends NativeModule {
  /** From Android 8 on. */
  hasInstallPermission(): Promise<boolean>
  openInstallPermissionPage(): Promise<void>
  /** Opens the phone's installer; false, and no installer, when the file isn't a newer version of this very app. */
  install(uri: string): Promise<boolean>
}

/** Null on an iPhone and where the app runs without its native part. */
export const nativeInstaller = requireOptionalNativeModule<AndroidInstallModule>('AndroidInstallModule')
