/*
 * Holds the app's pages and tabs as plain data and derives the types of navigation from their
 * names. `routes` keeps the pages in groups, from which routeTable.ts picks those that are
 * offered, while `pages` joins all groups and the tabs for screens.ts, which finds there what to
 * load for a name. The keys of both tables also become the names that React Navigation's types
 * accept. The imports are type-only and so vanish at run time: screens.ts imports `pages` from
 * here, and a value import back would close a cycle. For the same reason the loading functions run
 * only when called.
 */
import type { TextKey } from '@/config/i18n/translate'
import type { families } from './families'
import type { Bar } from './headers'
import type { Screen } from './screens'

/**
 * The compiler checks the part before the first slash against the keys of `families`, but takes
 * any text after it, so a mistyped page shows up only when it is loaded. `loadFromFamily` splits
 * the path: 'SmartFeeding/forms/EditSuckRecord' gives the family `SmartFeeding` and the page
 * `forms/EditSuckRecord`, which it asks for as './forms/EditSuckRecord.tsx'. A path here therefore
 * has neither a leading './' nor an extension, and folders below the family belong to the second
 * part.
 */
type File = `${keyof typeof families}/${string}`
/**
 * What a loading function yields: the screen has to be the default export. `Main` and `HomeStack`
 * use `require` and return the module at once, so `screenOf` can register and show them without
 * waiting. `Login` uses `import()` and returns a promise, which has no `default`; `screenOf` then
 * falls through to the error page unless `loadScreen` has finished before. `loadScreen` awaits the
 * result and so handles both forms. Changing a `require` into an `import()` takes away the
 * immediate display.
 */
type Module = { default: Screen }

/**
 * One entry of the tables. It doesn't carry its own name, which is the key it stands under, so
 * several names can share a file and differ in the rest: `AddDeviceTips`, `ManualConfig` and
 * `NFCConfig` load the same path with their own titles or headers, and `WeatherThresholdPicker`
 * serves three pages of the scenes. `screens` is keyed by name, so each such page is loaded and
 * wrapped as a screen of its own. Only `file` is required, as in `ChangePhone`; leaving out
 * `header` is not the same as 'hidden', which has to be written.
 */
export interface Route {
  /** Text key of the header's title. A title that depends on parameters or data is set by the page itself. */
  title?: TextKey
  /** A header of headers.tsx, if it isn't the default one. */
  header?: Bar
  /** Path below src/screens. Pages that the app begins with have a function, which loads them without their folder. */
  file: File | (() => Module | Promise<Module>)
}

/**
 * All pages of the app, by the name that `navigate` takes. Each group but the first belongs to a feature that can be
 * switched off.
 */
export const routes = {
  always: {
    Login: { header: 'hidden', file: () => import('@/screens/CustomLoginScreen/LoginScreen') },
    MailLogin: { header: 'allWhite', file: 'NewLoginScreen/MailLogin' },
    ForgetPwd: { title: 'FORGET_PASSWORD', header: 'allWhite', file: 'NewLoginScreen/ForgetPwd' },
    BindPhone: { title: 'BIND_PHONE', header: 'allWhite', file: 'NewLoginScreen/BindPhone' },
    Register: { title: 'REGISTER', header: 'allWhite', file: 'NewLoginScreen/Register' },
    Main: { header: 'hidden', file: () => require('./MainTabs') },
    ProfileSetupStep1: { header: 'hidden', file: 'ProfileSetupScreen/ProfileSetupWizard' },
    FeedRecordHome: { title: '喂养记录', file: 'SmartFeeding/FeedRecordHomeScreen/FeedRecordHome' },
    SuckRecordHome: { title: '吸奶记录', file: 'SmartFeeding/SuckRecordHomeScreen/SuckRecordHome' },
    SuckDeviceSync: { title: '设备同步', file: 'SmartFeeding/sync/SuckDeviceSync' },
    FeedDeviceSync: { title: '设备同步', file: 'SmartFeeding/sync/FeedDeviceSync' },
    AddManualSuckRecord: { title: '手动添加吸奶记录', file: 'SmartFeeding/forms/AddManualSuckRecord' },
    EditSuckRecord: { title: '编辑吸奶记录', file: 'SmartFeeding/forms/EditSuckRecord' },
    AddManualFeedRecord: { title: '新增记录', file: 'SmartFeeding/forms/AddManualFeedRecord' },
    EditFeedRecord: { title: '编辑喂养记录', file: 'SmartFeeding/forms/EditFeedRecord' },
    BabyGrowthRecord: { file: 'BabyGrowthRecord/BabyGrowthRecord' },
    BabyFormulaArchive: { title: '奶粉档案', file: 'FormulaArchive/BabyFormulaArchive' },
    AddFormulaArchive: { title: '添加奶粉档案信息', file: 'FormulaArchive/AddFormulaArchive' },
    AddBaby: { title: '添加宝宝', file: 'Babies/AddBaby' },
    Vaccine: { title: '疫苗接种', file: 'Vaccine/Vaccine' },
    ExploreDetail: { header: 'hidden', file: 'Explore/ExploreDetail' },
    ExplorePurchase: { title: '商品详情', header: 'allWhite', file: 'Explore/ExplorePurchase' },
    AddVaccine: { title: '添加疫苗', file: 'Vaccine/AddVaccine' },
    VaccineCalendarSettings: { title: '同步日程', file: 'Vaccine/VaccineCalendarSettings' },
    EditBaby: { title: '编辑宝宝', file: 'Babies/EditBaby' },
    AddGrowthRecord: { title: '添加生长记录', file: 'BabyGrowthRecord/forms/AddGrowthRecord' },
    EditGrowthRecord: { title: '编辑生长记录', file: 'BabyGrowthRecord/forms/EditGrowthRecord' },
    WifiSelect: { title: 'ADD_DEVICE', header: 'stepPage', file: 'ConfigDevice/wifi/WifiSelect' },
    ResetDeviceTips: {
      title: 'DEVICE_RESET',
      header: 'whitePage',
      file: 'ConfigDevice/guides/ResetDeviceTips',
    },
    AddDeviceTips: { title: 'ADD_DEVICE', header: 'whitePage', file: 'ConfigDevice/guides/AddDeviceTips' },
    AddDevicePermissionSettings: {
      title: '设置权限',
      header: 'whitePage',
      file: 'ConfigDevice/discover/AddDevicePermissionSettings',
    },
    DiscoverDevice: { title: 'ADD_DEVICE', header: 'whitePage', file: 'ConfigDevice/local/DiscoverDevice' },
    DeviceNaming: { title: 'ADD_DEVICE', header: 'whitePage', file: 'ConfigDevice/naming/DeviceNaming' },
    DiscoverBleDevice: { header: 'allWhite', file: 'ConfigDevice/ble/DiscoverBleDevice' },
    ConfigDeviceFail: {
      title: 'ADD_DEVICE',
      header: 'stepPage',
      file: 'ConfigDevice/fail/ConfigDeviceFail',
    },
    ManualConfig: { title: 'ADD_DEVICE', header: 'navBar', file: 'ConfigDevice/guides/AddDeviceTips' },
    SoftApLoading: { title: 'ADD_DEVICE', header: 'stepPage', file: 'ConfigDevice/local/SoftApLoading' },
    NFCConfig: {
      title: 'NFC_QUICK_CONIFG_NETWORK',
      header: 'navBar',
      file: 'ConfigDevice/guides/AddDeviceTips',
    },
    NFCLoading: { title: 'ADD_DEVICE', header: 'stepPage', file: 'ConfigDevice/local/NFCLoading' },
    ProductList: { header: 'page', file: 'Product/ProductList' },
    DeviceManagement: {
      title: 'MY_SCREEN_DEVICE_MANAGE',
      header: 'allWhite',
      file: 'DeviceShare/DeviceManagement',
    },
    Account: { title: 'PROFILE_PERSONAL_TITLE', file: 'My/Account' },
    ChangePhone: { file: 'My/ChangePhone' },
    ChangePassword: { title: 'CHANGE_LOGIN_PASSWORD', file: 'My/ChangePassword' },
    ChangeNickname: { title: 'NICK_NAME', file: 'My/ChangeNickname' },
    ChangeGender: { title: 'GENDER', file: 'My/ChangeGender' },
    ChangeIdentity: { title: 'PROFILE_IDENTITY', file: 'My/ChangeIdentity' },
    ChangeAddress: { title: 'ADDRESS', file: 'My/ChangeAddress' },
    DestructionAccount: { title: 'CANCELLATION_OF_ACCONUT', file: 'My/DestructionAccount' },
    More: { title: 'MY_SCREEN_MORE_SETTINGS', header: 'settings', file: 'Settings/More' },
    HelpCenter: { title: '使用帮助与建议', header: 'allWhite', file: 'Help/HelpCenter' },
    DeviceFAQ: { header: 'greyBar', file: 'Help/DeviceFAQ' },
    FAQ: { title: '使用帮助', header: 'greyBar', file: 'Help/FAQ' },
    SelectLanguage: { title: 'LANGUAGE', file: 'Settings/SelectLanguage' },
    Feedback: { title: 'FEED_BACK', file: 'Feedback/Feedback' },
    About: { title: 'ABOUT_US', file: 'About/About' },
    AboutUs: { title: 'ABOUT_US', file: 'About/AboutUs' },
    UserLicense: { title: 'USER_LICENSE', header: 'allWhite', file: 'About/UserLicense' },
    PrivacyLicense: { title: 'PRIVACY_LICENSE', header: 'allWhite', file: 'About/PrivacyLicense' },
    CodeScanner: { header: 'transparent', file: 'CodeScanner/CodeScannerScreen' },
    TemplateScreen: { header: 'hidden', file: 'TemplateScreen/TemplateScreen' },
    SubTemplateScreen: { header: 'hidden', file: 'TemplateScreen/TemplateScreen' },
    SelectDeviceList: { file: 'DeviceGroup/SelectDeviceList' },
    GatewayScreen: { header: 'transparent', file: 'Gateway/GatewayScreen' },
    ContactList: { title: 'EMERGENCY_CONTACT', file: 'Alarms/ContactList' },
    EditContact: { title: 'ADD_CONTACT', file: 'Alarms/EditContact' },
    AddressBook: { title: 'ADDRESS_BOOK', file: 'Alarms/AddressBook' },
    AddDeviceScreen: { title: 'ADD_DEVICE', file: 'ThirdParty/AddDeviceScreen' },
    ThirdPartyAuth: { header: 'page', file: 'ThirdParty/ThirdPartyAuth' },
    ThirdPartyDeviceList: { file: 'ThirdParty/ThirdPartyDeviceList' },
    ThirdPartyMore: { title: 'MORE', file: 'ThirdParty/ThirdPartyMore' },
    Test: { file: 'Product/Test' },
    RouterSetting: { title: 'ROUTER_SETTING', file: 'ConfigDevice/guides/RouterSetting' },
    RouterGuide: { title: 'ROUTER_SETTING', file: 'ConfigDevice/guides/RouterGuide' },
    BrandInfo: { title: 'BRAND_INFO', header: 'page', file: 'ThirdParty/BrandInfo' },
    FaultAlertSelect: { title: 'FALUT_ALERT', file: 'Scenes/devices/FaultAlertSelect' },
    DeviceInfo: { title: 'DEVICE_INFO', file: 'DeviceInfo/DeviceInfo' },
    DeviceTimeZone: { title: 'DEVICE_TIMEZONE', file: 'DeviceInfo/DeviceTimeZone' },
    DiscoverDevices: { title: '搜索设备', header: 'page', file: 'ConfigDevice/discover/DiscoverDevices' },
    WifiConfigProgress: {
      title: '设备连接',
      header: 'whitePage',
      file: 'ConfigDevice/progress/ConfigProgress',
    },
    ManualAdd: { title: '手动添加', header: 'manualAdd', file: 'Product/ManualAdd' },
    ProductIntroduce: { title: 'ADD_DEVICE', header: 'transparent', file: 'Product/ProductIntroduce' },
    ProductDetail: { header: 'transparent', file: 'Product/ProductDetail' },
    BleAdd: { title: 'ADD_DEVICE', header: 'page', file: 'ConfigDevice/ble/BleAdd' },
    BleConnectProgress: {
      title: '设备连接',
      header: 'whitePage',
      file: 'ConfigDevice/progress/ConfigProgress',
    },
    BleDeviceTips: { title: 'ADD_DEVICE', header: 'page', file: 'ConfigDevice/ble/BleDeviceTipsScreen' },
    DeviceOTA: { title: '固件更新', header: 'page', file: 'DeviceInfo/DeviceOTA' },
    DeviceShareManage: {
      title: 'DEVICE_SHARE_MANAGE',
      header: 'page',
      file: 'DeviceShare/DeviceShareManage',
    },
    CommunitySearch: { header: 'hidden', file: 'Community/CommunitySearch' },
    CommunityDetail: { header: 'hidden', file: 'Community/CommunityDetail' },
    AnnualReport: { header: 'hidden', file: 'AnnualReport/entry/AnnualReport' },
    AnnualReportNoData: { header: 'hidden', file: 'AnnualReport/entry/AnnualReportNoData' },
    AnnualReportLoading: { header: 'hidden', file: 'AnnualReport/entry/AnnualReportLoading' },
    AnnualReportPage3: { header: 'hidden', file: 'AnnualReport/story/AnnualReportPage3' },
    AnnualReportPage4: { header: 'hidden', file: 'AnnualReport/story/AnnualReportPage4' },
    AnnualReportPage5: { header: 'hidden', file: 'AnnualReport/story/AnnualReportPage5' },
    AnnualReportPage6: { header: 'hidden', file: 'AnnualReport/story/AnnualReportPage6' },
    AnnualReportPage7: { header: 'hidden', file: 'AnnualReport/story/AnnualReportPage7' },
    AnnualReportPage8: { header: 'hidden', file: 'AnnualReport/charts/AnnualReportPage8' },
    AnnualReportPage9: { header: 'hidden', file: 'AnnualReport/story/AnnualReportPage9' },
    AnnualReportPage10: { header: 'hidden', file: 'AnnualReport/story/AnnualReportPage10' },
    AnnualReportPage11: { header: 'hidden', file: 'AnnualReport/story/AnnualReportPage11' },
    AnnualReportPage12: { header: 'hidden', file: 'AnnualReport/charts/AnnualReportPage12' },
    AnnualReportPage13: { header: 'hidden', file: 'AnnualReport/story/AnnualReportPage13' },
    AnnualReportPage14: { header: 'hidden', file: 'AnnualReport/story/AnnualReportPage14' },
    AnnualReportPage15: { header: 'hidden', file: 'AnnualReport/card/AnnualReportPage15' },
    AnnualReportPage16: { header: 'hidden', file: 'AnnualReport/card/AnnualReportPage16' },
    DeviceAccoutShare: { title: 'ACCOUNT_SHARE', header: 'page', file: 'DeviceShare/DeviceAccoutShare' },
    AlarmPush: { title: '报警推送', file: 'Alarms/AlarmPush' },
    AlarmNoDisturbanceSetting: { title: 'DO_NOT_DIATURB', file: 'Alarms/AlarmNoDisturbanceSetting' },
    DeviceAlarmSetting: { title: '报警推送', file: 'Alarms/DeviceAlarmSetting' },
    DeviceEmergencyContact: { title: 'EMERGENCY_CONTACT', file: 'Alarms/DeviceEmergencyContact' },
    DeviceShareDetail: { header: 'page', file: 'DeviceShare/DeviceShareDetail' },
    DeviceShareUsers: { title: 'DEVICE_SHARE_MANAGE', header: 'page', file: 'DeviceShare/DeviceShareUsers' },
    DeviceSharePattern: {
      title: 'DEVICE_SHARE_MANAGE',
      header: 'page',
      file: 'DeviceShare/DeviceSharePattern',
    },
    UpdateShareSetting: { title: '修改分享', header: 'page', file: 'DeviceShare/UpdateShareSetting' },
    SendDeviceTransferNotice: {
      title: '设备转移',
      header: 'page',
      file: 'DeviceShare/SendDeviceTransferNotice',
    },
    QRDeviceShare: { title: 'QR_SHARE', header: 'page', file: 'DeviceShare/QRDeviceShare' },
    AIAssistant: { header: 'hidden', file: 'AIAssistant/AIAssistant' },
  },
  homes: {
    HomeManager: { title: 'HOME_MANAGE', file: 'HomeManager/HomeManager' },
    AddHome: { title: 'CREATE_ROOM', file: 'HomeManager/AddHome' },
    JoinHome: { title: '加入一个{{name}}', header: 'allWhite', file: 'HomeManager/JoinHome' },
    HomeEdit: { title: 'FAMILY_SETTING', file: 'HomeManager/HomeEdit' },
    HomeShare: { title: 'ADD_MEMBER', file: 'HomeManager/HomeShare' },
    SendHomeTransferNotice: { title: 'TRANSFERENCE_MEMBER', file: 'HomeManager/SendHomeTransferNotice' },
    EditMember: { title: 'EDIT_MEMBER', file: 'HomeManager/EditMember' },
    RemoveDeviceScreen: { file: 'RemoveDevice/RemoveDeviceScreen' },
    HomeShareWaySelect: { title: 'SELECT_SHARE_PATTERN', file: 'HomeManager/HomeShareWaySelect' },
    AccoutShare: { title: 'ACCOUNT_SHARE', file: 'HomeManager/AccoutShare' },
  },
  scenes: {
    NewScenesDetailScreen: { file: 'Scenes/timers/NewScenesDetailScreen' },
    NewScenesDeviceListScreen: { title: '设备', file: 'Scenes/timers/NewScenesDeviceListScreen' },
    NewScenesRepeatScreen: { title: '重复', file: 'Scenes/pickers/SceneRepeat' },
    ScenesScreen: { title: 'SCENE', file: 'Scenes/ScenesScreen' },
    SceneSelectCondition: { title: 'ADD_SCENE', file: 'Scenes/pickers/SceneSelectCondition' },
    SceneSelectContact: { file: 'Scenes/pickers/SceneSelectContact' },
    SceneSelectResult: { title: 'SELECT_RESULT', file: 'Scenes/pickers/SceneSelectResult' },
    SceneDetail: { title: 'SCENE', file: 'Scenes/SceneDetail' },
    SceneDelay: { title: 'DELAY', file: 'Scenes/pickers/SceneDelay' },
    SceneSetScheduler: { title: 'SET_TIMER', file: 'Scenes/pickers/SceneSetScheduler' },
    SceneRepeat: { title: 'SET_TIMER', file: 'Scenes/pickers/SceneRepeat' },
    SceneSetWeather: { title: 'OUTDOOR_WEATHER', file: 'Scenes/pickers/SceneSetWeather' },
    SceneSelectHum: { title: 'OUTDOOR_HUMIDITY', file: 'Scenes/pickers/WeatherThresholdPicker' },
    SceneSelectTmp: { title: 'OUTDOOR_TEMPERATURE', file: 'Scenes/pickers/WeatherThresholdPicker' },
    SceneSelectPM25: { title: 'ATTR_PM25_OUTDOOR', file: 'Scenes/pickers/WeatherThresholdPicker' },
    SceneSelectSSAndSR: { title: 'OUTDOOR_WEATHER', file: 'Scenes/pickers/SceneSelectSSAndSR' },
    SceneSelectCity: { title: 'SELECT_THE_CITY', header: 'allWhite', file: 'Scenes/pickers/SceneSelectCity' },
    SceneSelectDevice: { file: 'Scenes/devices/SceneSelectDevice' },
    SceneSelectNumber: { file: 'Scenes/devices/SceneSelectNumber' },
    SceneSelectNumberOpt: { title: 'SELECT_CONDITIONS', file: 'Scenes/devices/SceneSelectNumberOpt' },
    SceneSelectEnumeration: { file: 'Scenes/devices/SceneSelectEnumeration' },
    SceneSelectIcon: { title: 'SELECT_ICON', header: 'allWhite', file: 'Scenes/pickers/SceneSelectIcon' },
    SceneSelectManualScene: { title: 'SELECT_MANNUAL_SCENE', file: 'Scenes/pickers/SceneSelectManualScene' },
    SceneSelectOption: { file: 'Scenes/devices/SceneSelectOption' },
    SceneSelectDeviceResult: { file: 'Scenes/devices/SceneSelectDeviceResult' },
    SceneGeoFence: { title: 'GEOGRAPHICAL_POSITION', file: 'Scenes/pickers/SceneGeoFence' },
    NotificationType: { title: 'NOTIFICATION', file: 'Scenes/pickers/NotificationType' },
  },
  rooms: {
    SelectRoom: { file: 'RoomManager/SelectRoom' },
    IconPicker: { title: 'SELECT_ICON', file: 'RoomManager/IconPicker' },
    EditRoom: { file: 'RoomManager/EditRoom' },
    CheckRoom: { title: 'ADD_DEVICE', header: 'allWhite', file: 'RoomManager/CheckRoom' },
  },
  wallet: {
    Wallet: { title: 'WALLET', header: 'transparent', file: 'Wallet/Wallet' },
    Charge: { title: 'CHARGE', file: 'Wallet/Charge' },
    WalletDescription: { title: 'DESCRIPTION', file: 'Wallet/WalletDescription' },
    ChargeRecord: { title: 'CHARGE_RECORD', file: 'Wallet/ChargeRecord' },
    ChargeRecordDetail: { title: 'CHARGE_DETAIL', file: 'Wallet/ChargeRecordDetail' },
    ConsumeRecord: { title: 'CONSUME_RECORD', file: 'Wallet/ConsumeRecord' },
    ConsumeRecordDetail: { title: 'CONSUME_DETAIL', file: 'Wallet/ConsumeRecordDetail' },
    ChargeAgreement: { title: 'CHARGE_AGREEMENT', file: 'Wallet/ChargeAgreement' },
  },
  darkMode: {
    DarkModeSetting: { title: 'DEEP_MODE', file: 'Settings/DarkModeSetting' },
  },
  widgets: {
    WidgetList: { title: 'LITTLE_COMPONENTS', header: 'allWhite', file: 'Widgets/WidgetList' },
    EditWidget: { title: 'EDIT_WIDGET', header: 'allWhite', file: 'Widgets/EditWidget' },
    WidgetHelp: { title: 'HOW_TO_ADD_WIDGET', header: 'allWhite', file: 'Widgets/WidgetHelp' },
  },
  notifications: {
    NotificationList: { title: 'MESSAGE_CENTER', header: 'navBar', file: 'Notifications/NotificationList' },
    NotificationSet: { title: 'MESSAGE_SETTING', file: 'Notifications/NotificationSet' },
    DeviceNotification: { file: 'Notifications/DeviceNotification' },
    SceneNotification: { title: '场景日志', file: 'Notifications/SceneNotification' },
    MessageDetail: { title: 'MESSAGE_DETAIL', file: 'Notifications/MessageDetail' },
  },
  voicePlatforms: {
    VoicePlatformList: {
      title: 'THIRD_PARTY_PLATFORM',
      header: 'navBar',
      file: 'VoicePlatforms/VoicePlatformList',
    },
    AuthVoicePlatform: { file: 'VoicePlatforms/AuthVoicePlatform' },
    VoicePlatformHelp: { title: 'HELP', file: 'VoicePlatforms/VoicePlatformHelp' },
  },
  experienceCenter: {
    ExperienceCenter: {
      title: 'EXPERIENCE_CENTER',
      header: 'navBar',
      file: 'ExperienceCenter/ExperienceCenter',
    },
  },
  development: {
    Developer: { file: 'Developer/Developer' },
    BtWifiDiscoverList: {
      title: 'ADD_DEVICE',
      header: 'whitePage',
      file: 'ConfigDevice/batch/BtWifiDiscoverList',
    },
  },
} satisfies Record<string, Record<string, Route>>

/** The tabs of the page `Main`, each with the file of what it shows. */
export const tabs = {
  HomeStack: { file: () => require('@/screens/HomeScreen/HomeScreen') },
  CommunityStack: { file: 'Community/CommunityScreen' },
  StoreStack: { title: '商城', file: 'Explore/ShopTab' },
  MyStack: { header: 'hidden', file: 'My/MyScreen' },
} satisfies Record<string, Route>

/**
 * Keeps the exact names of groups and pages as literal types. This works because `routes` is
 * checked with `satisfies` and not annotated: `satisfies` reports an entry that isn't a `Route`,
 * yet leaves the inferred type alone. With the annotation `Record<string, Record<string, Route>>`
 * the keys would widen to `string`, `Name` would accept any text, and the record in routeTable.ts
 * would no longer demand a check for each group.
 */
type Groups = typeof routes
/**
 * The union of all page and tab names. The mapped type first turns each group into the union of
 * its keys, for example `darkMode` into 'DarkModeSetting' and `experienceCenter` into
 * 'ExperienceCenter'; indexing it with `keyof Groups` then joins these into one union. The shorter
 * `keyof Groups[keyof Groups]` would not do, as it gives only the keys that all groups have in
 * common. The type knows nothing of the configuration: 'Wallet' is a valid name here even when
 * `routeTable` leaves the wallet's pages out.
 */
type Name = { [Group in keyof Groups]: keyof Groups[Group] }[keyof Groups] | keyof typeof tabs

/**
 * Reaches the global scope from inside a module, which is possible only because this file has
 * imports and exports. The block consists of types alone and leaves nothing behind at run time. It
 * takes effect throughout the program without being imported, so a page added to `routes` or a tab
 * added to `tabs` can be navigated to by name with no further declaration, and a removed one turns
 * the remaining typed calls to it into compile errors.
 */
declare global {
  // React Navigation reads its default list of pages from the interface `RootParamList` in this
  // global namespace, and interfaces of the same name merge, so both names must stay exactly as
  // they are. An interface can extend the record only because `Name` is a finite union of
  // literals. The value type `object | undefined` lets a page be opened with parameters or
  // without; the compiler thus checks the name of the target but not the shape of what is passed
  // to it.
  namespace ReactNavigation {
    /** Where one can go: a page or a tab. */
    interface RootParamList extends Record<Name, object | undefined> {}
  }
}

/**
 * Lookup by name for loading, built once when the module is first evaluated. Unlike `routeTable`
 * it ignores the configuration, so the test that walks through it also covers groups that are
 * switched off. Names must be unique across the tabs and all groups, because a later entry
 * replaces an earlier one of the same name. The type accepts any string as key, so unknown names
 * have to be caught at run time: `isLoaded` answers true for them, and `loadScreen` returns before
 * it reads `file`. `screenOf` has no such check and needs a name from this table.
 */
export const pages: Record<string, Route> = Object.assign({}, tabs, ...Object.values(routes))
