import type { DownloadOptions } from '../files/types'

/** Installs newer versions of this app on Android phones without a store. An iPhone never lets an app do that. */
export interface AppInstaller {
  hasInstallPermission(): Promise<boolean>
  /** Opens the page of the phone's settings on which the user lets this app install packages. */
  openInstallPermissionPage(): Promise<void>
  /** Downloads a package completely or not at all, and deletes former ones. */
  download(address: string, name: string, options?: DownloadOptions): Promise<void>
  /** Opens the phone's installer; false if the file isn't a complete package of this app, signed by its makers. */
  install(name: string): Promise<boolean>
}
