import type { IProduct } from '@/config/products/types'
import type { UserInfo } from './account/types'
import type { DeviceRecord, SdkResult } from './device/types'
import type { PanelComponent } from './panels/loadPanel'
import type { TokenInfo } from './request/types'

/** What services need of the stores above them. The registry fills it in when it is made. */
interface Ports {
  /** The current interface language, such as "zh" or "en". */
  languageKey(): string
  isQAMode(): boolean
  /** From the end of a login until a logout begins. */
  isLoggedIn(): boolean
  setTokenInfo(tokenInfo: TokenInfo): Promise<void>
  logout(): Promise<void>
  /** Tells whether the carrier's log-in page lies over the app. */
  setOneKeyPageShown(shown: boolean): void
  /** Writes down at once what the stores still mean to save; for whoever ends or restarts the app. */
  saveStores(): Promise<void>
  /** Fetches the panels of the user's devices that are not there yet. */
  updateDevicesTemplate(): void
  /** The panel of a product, once it runs. */
  panelOf(product: IProduct): PanelComponent | null
  connectBleDevice(device: DeviceRecord): Promise<SdkResult>
  /** The logged-in person's profile. */
  userInfo(): UserInfo
  /** The id of the home that is shown. */
  currentHome(): number | undefined
  /** Asks anew for the homes and their appliances. */
  refreshHomes(): void
}

export const ports: Ports = {
  languageKey: () => 'zh',
  isQAMode: () => false,
  isLoggedIn: () => false,
  setTokenInfo: async () => {},
  logout: async () => {},
  setOneKeyPageShown: () => {},
  saveStores: async () => {},
  updateDevicesTemplate: () => {},
  panelOf: () => null,
  connectBleDevice: async () => ({ success: false }),
  userInfo: () => ({}),
  currentHome: () => undefined,
  refreshHomes: () => {},
}
