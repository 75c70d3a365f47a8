/** The pages of a folder come to a browser together. A folder's pages.ts finds them. */
export const families = {
  // Each entry is a function, so a folder's code is requested only when its entry is called;
  // calling it again gives the same module. The paths have to be literal strings, because Metro
  // resolves them when it builds the bundle.
  AIAssistant: () => import('@/screens/AIAssistant/pages'),
  About: () => import('@/screens/About/pages'),
  Alarms: () => import('@/screens/Alarms/pages'),
  Babies: () => import('@/screens/Babies/pages'),
  BabyGrowthRecord: () => import('@/screens/BabyGrowthRecord/pages'),
  CodeScanner: () => import('@/screens/CodeScanner/pages'),
  ConfigDevice: () => import('@/screens/ConfigDevice/pages'),
  Developer: () => import('@/screens/Developer/pages'),
  DeviceGroup: () => import('@/screens/DeviceGroup/pages'),
  DeviceInfo: () => import('@/screens/DeviceInfo/pages'),
  DeviceShare: () => import('@/screens/DeviceShare/pages'),
  FormulaArchive: () => import('@/screens/FormulaArchive/pages'),
  // The key is the name of the innermost folder, although this one lies within `DevicePage`.
  Gateway: () => import('@/screens/DevicePage/Gateway/pages'),
  HomeManager: () => import('@/screens/HomeManager/pages'),
  My: () => import('@/screens/My/pages'),
  NewLoginScreen: () => import('@/screens/NewLoginScreen/pages'),
  Notifications: () => import('@/screens/Notifications/pages'),
  Product: () => import('@/screens/Product/pages'),
  ProfileSetupScreen: () => import('@/screens/ProfileSetupScreen/pages'),
  RemoveDevice: () => import('@/screens/RemoveDevice/pages'),
  RoomManager: () => import('@/screens/RoomManager/pages'),
  // A folder, not a route: the route named `Scenes` in `MainTabs` is the shop.
  Scenes: () => import('@/screens/Scenes/pages'),
  Settings: () => import('@/screens/Settings/pages'),
  SmartFeeding: () => import('@/screens/SmartFeeding/pages'),
  TemplateScreen: () => import('@/screens/TemplateScreen/pages'),
  ThirdParty: () => import('@/screens/ThirdParty/pages'),
  Vaccine: () => import('@/screens/Vaccine/pages'),
  // A new folder needs an entry here and a `pages.ts` that the import can find. `fromHome` takes
  // its names from these keys, so renaming one without the other fails the type check.
  Wallet: () => import('@/screens/Wallet/pages'),
}

/** What the home leads to, what is touched most first. */
export const fromHome: (keyof typeof families)[] = ['TemplateScreen', 'My', 'ConfigDevice', 'Scenes']
