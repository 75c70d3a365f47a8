import type { IProduct } from '@/config/products/types'
import type { UserInfo } from './account/types'
import type { DeviceRecord, SdkResult } from './device/types'
import type { PanelComponent } from './panels/loadPanel'
import type { TokenInfo } from './request/types'

/** What services need of the stores above them. `stores/registry.ts` replaces these defaults. */
export const ports = {
  /** The current interface language, such as "zh" or "en". */
  languageKey: () => 'zh',
  isQAMode: () => false,
  setTokenInfo: async (_: TokenInfo) => {},
  logout: async () => {},
  /** Called when the carrier's log-in page opens over the app or closes. */
  setOneKeyPageShown: (_: boolean) => {},
  /** Saves what the stores haven't saved yet. Call it before the app ends or restarts. */
  saveStores: async () => {},
  /** Downloads missing panels of the user's appliances. */
  updateDevicesTemplate: () => {},
  /** The panel of a product; null until it is loaded. */
  panelOf: (_: IProduct): PanelComponent | null => null,
  connectBleDevice: async (_: DeviceRecord): Promise<SdkResult> => ({ success: false }),
  /** The logged-in person's profile. */
  userInfo: (): UserInfo => ({}),
  /** The id of the home that is shown. */
  currentHome: (): number | undefined => undefined,
  /** Whether the person may add appliances to the shown home; if not, a message says so. */
  ownsHome: async () => true,
  /** Reloads the homes and their appliances. */
  refreshHomes: () => {},
}
