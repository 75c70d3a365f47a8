/*
 * Creates the app's stores and connects them with the session and with `ports`, through which
 * services reach them. Stores declared as fields are created together with the registry, those
 * behind getters by `lazy` at their first read. Both kinds are reached by `resetAccount`, which
 * empties them and then clears the account data kept elsewhere. The functions given to `ports`
 * look up their store when they are called, so they return its present state.
 */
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

/** Stores that only one family of pages uses. Its `pages.ts` sets them, so that the app's start doesn't load them. */
export const pageStores = {} as {
  /**
   * Empty at runtime until the pages set it, whatever the type says. The class has to be there
   * before `stores.connectState` is first read, because `lazy` calls it with `new`.
   */
  connectState: typeof ConnectStateStore
  voicePlatform: typeof VoicePlatformStore
}

/**
 * All stores, by the name that screens use. A store gets this registry in its constructor (`import type` there), but
 * may only use other stores later: they may not exist yet.
 */
export class RootStores {
  /**
   * Fields are set from top to bottom. While `AppStateStore` is constructed, for example,
   * `language` exists but `homes` is still undefined, so a constructor may keep the registry but
   * not read later fields from it.
   */
  readonly language = new LanguageStore()
  readonly appState = new AppStateStore(this)
  readonly loginState = new LoginStateStore(this)
  readonly deviceList = new DeviceListStore(this)
  readonly deviceData = new DeviceDataStore()
  readonly homes = new HomesStore(this)
  readonly scenes = new ScenesStore(this)
  readonly favorites = new FavoritesStore(this)
  readonly messages = new MessageStore(this)

  // Created when they are first read, so that the app's start only creates what the home page shows.
  get launchMini() {
    return this.lazy(LaunchMiniModel)
  }
  get userState() {
    return this.lazy(UserStateStore)
  }
  get quenmarSdk() {
    return this.lazy(QuenmarSdkStore)
  }
  get deviceCacheList() {
    return this.lazy(DeviceCacheListStore)
  }
  get deviceShare() {
    return this.lazy(DeviceShareStore)
  }
  get deviceOta() {
    return this.lazy(DeviceOtaStore)
  }
  get templates() {
    return this.lazy(Templates)
  }
  get rooms() {
    return this.lazy(RoomsStore)
  }
  get deviceGroup() {
    return this.lazy(DeviceGroupStore)
  }
  get configWifi() {
    return this.lazy(ConfigWifiStore)
  }
  get connectState() {
    // The class is looked up at the time of the read, so it may be set long after the registry was
    // created.
    return this.lazy(pageStores.connectState)
  }
  get contact() {
    return this.lazy(ContactStore)
  }
  get alarmPush() {
    return this.lazy(AlarmPushStore)
  }
  get wallet() {
    return this.lazy(WalletStore)
  }
  get location() {
    return this.lazy(LocationStore)
  }
  get cities() {
    return this.lazy(CitiesStore)
  }
  get weather() {
    return this.lazy(WeatherStore)
  }
  get upgrade() {
    return this.lazy(UpgradeStore)
  }
  get voicePlatform() {
    return this.lazy(pageStores.voicePlatform)
  }
  get pumpSurface() {
    return this.lazy(PumpSurfaceStore)
  }

  /**
   * Keyed by class, so a class has one instance however often its getter is read.
   */
  private readonly created = new Map<unknown, object>()
  private lazy<S extends object>(Store: new (stores: RootStores) => S) {
    // The instance is entered only after its constructor has returned. A constructor that read its
    // own getter would therefore construct itself again without end.
    const store = (this.created.get(Store) as S | undefined) ?? new Store(this)
    this.created.set(Store, store)
    return store
  }

  /** Removes all data of an account. Each store that has some has a `resetAccount`. */
  resetAccount() {
    // `Object.values` sees fields but not the getters of the class, so a store that nobody has
    // used isn't created just to be emptied. It also yields the `created` map itself, which has no
    // `resetAccount` and is passed over by the optional call. The list is copied first: a store
    // created during the loop isn't visited.
    for (const store of [...Object.values(this), ...this.created.values()]) {
      // An error in one store must not leave the data of the others in place. Only errors thrown
      // synchronously are caught here.
      try {
        ;(store as Partial<AccountScoped>).resetAccount?.()
      } catch (error) {
        console.error(error)
      }
    }
    clearAccountData()
  }
}

/**
 * Used as a `Partial`, since stores without data of an account needn't have the method.
 */
interface AccountScoped {
  resetAccount(): void
}

export const stores = new RootStores()
// Needs the finished registry, so it comes after its creation.
connectSession(stores)

// Fills the existing object instead of replacing it, so modules that have already imported `ports`
// get the functions too. `satisfies` checks names and signatures against its type.
Object.assign(ports, {
  languageKey: () => stores.language.key,
  isQAMode: () => stores.appState.isQAMode,
  setOneKeyPageShown: (shown) => stores.appState.setOneKeyPageShown(shown),
  setTokenInfo,
  logout,
  saveStores,
  updateDevicesTemplate: () => stores.deviceList.updateDevicesTemplate(),
  // Only the names change here: `templateId` becomes `id`, and `templateDownloadUrl` becomes
  // `url`.
  panelOf: ({ templateId, templateDownloadUrl }) =>
    stores.templates.getComponent({ id: templateId, url: templateDownloadUrl }),
  connectBleDevice: (device) => stores.deviceList.connectBleDevice(device),
  // The first call creates the user store, as its getter is lazy.
  userInfo: () => stores.userState.userInfo,
  currentHome: () => stores.homes.curHome.id,
  ownsHome: () => stores.homes.ownsHome(),
  refreshHomes() {
    // Both reloads are started without waiting, so a caller can't tell when they end.
    void stores.homes.initUserHomeInfo()
    void stores.deviceList.getDeviceList()
  },
} satisfies typeof ports)
