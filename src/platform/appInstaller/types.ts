import type { DownloadOptions } from '../files/types'

/** Puts a newer version of this app on the phone, where no store does it. An iPhone never lets an app do that. */
export interface AppInstaller {
  hasInstallPermission(): Promise<boolean>
  /** The page of the phone's settings on which a person lets this app install others. */
  openInstallPermissionPage(): Promise<void>
  /** Fetches a package; it is there when all of it has come, and the former one has gone. */
  download(address: string, name: string, options?: DownloadOptions): Promise<void>
  /** Hands it to the phone's installer; false when it isn't a whole package of this very app, signed by its makers. */
  install(name: string): Promise<boolean>
}
