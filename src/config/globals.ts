import { makeObservable, observableRef } from 'mobx'
import type { ImageSourcePropType } from 'react-native'

/** Handles that overlays publish when they mount; callers test that a handle exists before they use it. */
interface LicenseModalHandle {
  checkLicense(): void
  checkNewLicense(): void
}

/** How an attempt on the carrier's log-in page ended. */
export interface OneKeyResult {
  success: boolean
  /** Code of the carrier's service; 6000 means success. */
  code: number
  data: { content?: string; operator?: string }
}

interface LoginModalHandle {
  /** Opens the carrier's log-in page, if the configuration prefers it and the phone can. */
  alertLogin(): void
  /** Takes the result of a page that opened by itself. */
  handleAutoLoginSuccess?(result: OneKeyResult): void
}

interface CountryPickerHandle {
  disabledByTime(milliseconds: number): void
}

interface NetworkModalHandle {
  /** While paused, the dialog stays as it is. */
  pause(): void
  start(): void
  /** Checks the network again, and shows the dialog if there is none. */
  checkNetwork(): Promise<boolean>
}

export interface SelectConfigItem {
  icon: ImageSourcePropType
  text: string
  /** Further fields that the caller wants back with the chosen item. */
  [field: string]: unknown
}

interface SelectConfigHandle {
  /** Resolves with the chosen item, or with undefined when the chooser is hidden without a choice. */
  show(items: SelectConfigItem[]): Promise<SelectConfigItem | undefined>
  hide(): void
}

interface TavemiToastHandle {
  /** `delay` is how long the text stays, in milliseconds. */
  show(options: { message: string; delay?: number }): void
}

/** Automatic Bluetooth connection of the appliance whose panel is in front. */
export interface CapacityModalHandle {
  stopAutoConnectBle(): void
  startAutoConnectBle(): void
}

/** Shared by the whole app: the session token, and the handles of components that are mounted once. */
export interface AppGlobals {
  /** The session's token; undefined while nobody is logged in. */
  token?: string
  uid?: string
  /** Counts up when a session begins or ends. */
  session: number
  initLog?: (on: boolean) => void
  clearWidgetData?: () => Promise<void>
  /** Removes the pump's controls outside the app, such as those on the lock screen. */
  clearPumpIslandSession?: () => void
  LicenseModal?: LicenseModalHandle
  loginModal?: LoginModalHandle
  CountryPicker?: CountryPickerHandle
  NetworkModal?: NetworkModalHandle
  /** The dialog that offers a newer version of the app. */
  upgradeModel?: { show(): void }
  /** The window about an appliance that doesn't answer. */
  deviceNotResponseModal?: { show(): void }
  selectAppModal?: SelectConfigHandle
  TavemiToastInstance?: TavemiToastHandle
  CapacityModal?: CapacityModalHandle
}

export const globals = makeObservable<AppGlobals>({ token: undefined, session: 0 }, { token: observableRef })

/** Whether somebody is logged in: from the moment a log-in has given a token until a log-out begins. Observable. */
export const isLoggedIn = () => Boolean(globals.token)
