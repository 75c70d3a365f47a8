import type { ImageSourcePropType } from 'react-native'

/** Handles that overlays publish when they mount; callers test that a handle exists before they use it. */
interface LicenseModalHandle {
  checkLicense(): void
  checkNewLicense(): void
}

/** How an attempt on the carrier's log-in page ended. */
export interface OneKeyResult {
  success: boolean
  /** The carrier service's own; 6000 is success. */
  code: number
  data: { content?: string; operator?: string }
}

interface LoginModalHandle {
  /** Opens the carrier's log-in page when all speaks for it. */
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
  /** Asks the phone anew, and tells the user when there is no network. */
  checkNetwork(): Promise<boolean>
}

export interface SelectConfigItem {
  icon: ImageSourcePropType
  text: string
  /** Whatever the caller needs back. */
  [field: string]: unknown
}

interface SelectConfigHandle {
  /** Resolves with the chosen item; with nothing when the chooser is hidden before. */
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

/** What the whole app shares without imports: the session token and the handles of things mounted once. */
export interface AppGlobals {
  token?: string
  uid?: string
  isAnonymous: boolean
  /** Counts up when a session begins or ends. */
  session: number
  initLog?: (on: boolean) => void
  clearWidgetData?: () => Promise<void>
  /** Ends the pump's control surface outside the app. */
  clearPumpIslandSession?: () => void
  LicenseModal?: LicenseModalHandle
  loginModal?: LoginModalHandle
  CountryPicker?: CountryPickerHandle
  NetworkModal?: NetworkModalHandle
  /** The window with the newer version of the app. */
  upgradeModel?: { show(): void }
  selectAppModal?: SelectConfigHandle
  TavemiToastInstance?: TavemiToastHandle
  CapacityModal?: CapacityModalHandle
}

export const globals: AppGlobals = { isAnonymous: true, session: 0 }
