import type { OneKeyResult } from '../services/account/types'

/** Handles that overlays publish when they mount; callers test that a handle exists before they use it. */
export interface DropdownHandle {
  alert(type: 'success' | 'error' | 'info', title: string, message: string): void
  close(): void
}

export interface ToastLoadingHandle {
  show(text?: string, icon?: unknown): void
  hide(): void
}

export interface LicenseModalHandle {
  checkLicense(): void
  checkNewLicense(): void
}

export interface LoginModalHandle {
  /** Opens the carrier's log-in page when all speaks for it. */
  alertLogin(): void
  /** Takes the result of a page that opened by itself. */
  handleAutoLoginSuccess?(result: OneKeyResult): void
}

export interface CountryPickerHandle {
  disabledByTime(milliseconds: number): void
}

/** What the whole app shares without imports: the session token and the handles of things mounted once. */
export interface AppGlobals {
  token?: string
  uid?: string
  isAnonymous: boolean
  initLog?: (on: boolean) => void
  clearWidgetData?: () => Promise<void>
  /** Ends the pump's control surface outside the app. */
  clearPumpIslandSession?: () => void
  dropdownHandle?: DropdownHandle
  toastLoading?: ToastLoadingHandle
  LicenseModal?: LicenseModalHandle
  loginModal?: LoginModalHandle
  CountryPicker?: CountryPickerHandle
}

export const globals: AppGlobals = { isAnonymous: true }
