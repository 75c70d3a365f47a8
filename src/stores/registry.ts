import { clearAccountData } from '../services/account/accountData'
import { ports } from '../services/ports'
import { AlarmPushStore } from './AlarmPushStore'
import { AppStateStore } from './appState/AppStateStore'
import { LaunchMiniModel } from './appState/LaunchMiniModel'
import { CitiesStore } from './CitiesStore'
import { ConfigWifiStore } from './ConfigWifiStore'
import { ContactStore } from './ContactStore'
import type { ConnectStateStore } from './connectState/ConnectStateStore'
import { DeviceOtaStore } from './DeviceOtaStore'
import { DeviceShareStore } from './DeviceShareStore'
import { DeviceDataStore } from './deviceData/DeviceDataStore'
import { DeviceGroupStore } from './deviceGroup/DeviceGroupStore'
import { DeviceCacheListStore } from './deviceList/DeviceCacheListStore'
import { DeviceListStore } from './deviceList/DeviceListStore'
import { FavoritesStore } from './FavoritesStore'
import { HomesStore } from './homes/HomesStore'
import { LanguageStore } from './LanguageStore'
import { LocationStore } from './LocationStore'
import { LoginStateStore } from './LoginStateStore'
import { MessageStore } from './MessageStore'
import { PumpingsStore } from './PumpingsStore'
import { PumpSurfaceStore } from './PumpSurfaceStore'
import { saveStores } from './persistence'
import { QuenmarSdkStore } from './QuenmarSdkStore'
import { RoomsStore } from './rooms/RoomsStore'
import { ScenesStore } from './scenes/ScenesStore'
import { connectSession, logout, setTokenInfo } from './session'
import { Templates } from './Templates'
import { UserStateStore } from './UserStateStore'
import { UpgradeStore } from './upgrade/UpgradeStore'
import type { VoicePlatformStore } from './VoicePlatformStore'
import { WalletStore } from './WalletStore'
import { WeatherStore } from './WeatherStore'

/** What only one family of pages uses comes with its `pages.ts`: a start does without all that it stands on. */
export const pageStores = {} as {
  connectState: typeof ConnectStateStore
  voicePlatform: typeof VoicePlatformStore
}

/**
 * Every store once, under the name by which screens ask for it. A store gets the registry in its constructor
 * (`import type` there) and may call the others from its actions, not while it is made.
 */
export class RootStores {
  readonly language = new LanguageStore()
  readonly appState = new AppStateStore(this)
  readonly loginState = new LoginStateStore(this)
  readonly deviceList = new DeviceListStore(this)
  readonly deviceData = new DeviceDataStore()
  readonly pumpings = new PumpingsStore(this)
  readonly homes = new HomesStore(this)
  readonly scenes = new ScenesStore(this)
  readonly favorites = new FavoritesStore(this)
  readonly messages = new MessageStore(this)

  // A start pays only for what the home shows: these are made when somebody asks for them.
  get launchMini() {
    return this.late(LaunchMiniModel)
  }
  get userState() {
    return this.late(UserStateStore)
  }
  get quenmarSdk() {
    return this.late(QuenmarSdkStore)
  }
  get deviceCacheList() {
    return this.late(DeviceCacheListStore)
  }
  get deviceShare() {
    return this.late(DeviceShareStore)
  }
  get deviceOta() {
    return this.late(DeviceOtaStore)
  }
  get templates() {
    return this.late(Templates)
  }
  get rooms() {
    return this.late(RoomsStore)
  }
  get deviceGroup() {
    return this.late(DeviceGroupStore)
  }
  get configWifi() {
    return this.late(ConfigWifiStore)
  }
  get connectState() {
    return this.late(pageStores.connectState)
  }
  get contact() {
    return this.late(ContactStore)
  }
  get alarmPush() {
    return this.late(AlarmPushStore)
  }
  get wallet() {
    return this.late(WalletStore)
  }
  get location() {
    return this.late(LocationStore)
  }
  get cities() {
    return this.late(CitiesStore)
  }
  get weather() {
    return this.late(WeatherStore)
  }
  get upgrade() {
    return this.late(UpgradeStore)
  }
  get voicePlatform() {
    return this.late(pageStores.voicePlatform)
  }
  get pumpSurface() {
    return this.late(PumpSurfaceStore)
  }

  private readonly made = new Map<unknown, object>()
  private late<S extends object>(Store: new (stores: RootStores) => S) {
    const store = (this.made.get(Store) as S | undefined) ?? new Store(this)
    this.made.set(Store, store)
    return store
  }

  /** Empties whatever belongs to an account; each store that holds such things has a `resetAccount`. */
  resetAccount() {
    for (const store of [...Object.values(this), ...this.made.values()]) {
      try {
        ;(store as Partial<AccountScoped>).resetAccount?.()
      } catch (error) {
        console.error(error)
      }
    }
    clearAccountData()
  }
}

interface AccountScoped {
  resetAccount(): void
}

export const stores = new RootStores()
connectSession(stores)

Object.assign(ports, {
  languageKey: () => stores.language.key,
  isQAMode: () => stores.appState.isQAMode,
  setOneKeyPageShown: (shown) => stores.appState.setOneKeyPageShown(shown),
  isLoggedIn: () => stores.loginState.getToken() !== '',
  setTokenInfo,
  logout,
  saveStores,
  updateDevicesTemplate: () => stores.deviceList.updateDevicesTemplate(),
  panelOf: ({ templateId, templateDownloadUrl }) =>
    stores.templates.getComponent({ id: templateId, url: templateDownloadUrl }),
  connectBleDevice: (device) => stores.deviceList.connectBleDevice(device),
  userInfo: () => stores.userState.userInfo,
  currentHome: () => stores.homes.curHome.id,
  ownsHome: () => stores.homes.ownsHome(),
  toldBy(sno) {
    const device = stores.deviceList.data.find((one) => one.sno === sno)
    return (device && stores.deviceData.getEntry(device)?.data) ?? {}
  },
  refreshHomes() {
    void stores.homes.initUserHomeInfo()
    void stores.deviceList.getDeviceList()
  },
} satisfies typeof ports)
