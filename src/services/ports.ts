import type { IProduct } from '@/config/products/types'
import type { UserInfo } from './account/types'
import type { DeviceRecord, SdkResult } from './device/types'
import type { PanelComponent } from './panels/loadPanel'
import type { TokenInfo } from './request/types'

/** What services need of the stores above them. The registry puts its own in place of these when it is made. */
export const ports = {
  /** The current interface language, such as "zh" or "en". */
  languageKey: () => 'zh',
  isQAMode: () => false,
  /** From the end of a login until a logout begins. */
  isLoggedIn: () => false,
  setTokenInfo: async (_: TokenInfo) => {},
  logout: async () => {},
  /** Tells whether the carrier's log-in page lies over the app. */
  setOneKeyPageShown: (_: boolean) => {},
  /** Writes down at once what the stores still mean to save; for whoever ends or restarts the app. */
  saveStores: async () => {},
  /** Fetches the panels of the user's devices that are not there yet. */
  updateDevicesTemplate: () => {},
  /** The panel of a product, once it runs. */
  panelOf: (_: IProduct): PanelComponent | null => null,
  connectBleDevice: async (_: DeviceRecord): Promise<SdkResult> => ({ success: false }),
  /** The logged-in person's profile. */
  userInfo: (): UserInfo => ({}),
  /** The id of the home that is shown. */
  currentHome: (): number | undefined => undefined,
  /** Whether the person may add appliances to it; tells others that they may not. */
  ownsHome: async () => true,
  /** The values that the appliance with this serial number has reported since it was connected. */
  toldBy: (_: string): Record<string, unknown> => ({}),
  /** Asks anew for the homes and their appliances. */
  refreshHomes: () => {},
}
