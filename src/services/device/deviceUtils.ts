import { globals } from '@/config/globals'
import { translate } from '@/config/i18n/translate'
import { getSecondAreaDefaultName } from '@/config/templateAccess'
import { ThemeManager } from '@/theme/ThemeManager'
import { navigation } from '../navigation'
import { isSameDevice } from './identity'
import type { DeviceIdentity, DeviceRecord } from './types'

interface NamedDevice {
  productConfig?: unknown
  device: Pick<DeviceIdentity, 'mac'>
}

export const getDeviceDefaultName = ({ device }: NamedDevice) => `Dev-${device.mac.slice(-4)}`
export const getPureBleDeviceDefaultName = ({ device }: NamedDevice) => `Dev-${device.mac.slice(-3)}`

export function checkName(name: string) {
  if (!name) return { success: false, msg: translate('THE_NAME_CANNOT_BE_EMPTY') }
  if (/[&<>"']/.test(name)) return { success: false, msg: translate('CANNOT_USE_SPECIAL_CHARACTERS') }
  return { success: true, msg: '' }
}

// --- Alarms

interface Alarm {
  type?: string
  level?: number
  time?: number
  name?: string
  action?: { type?: string }
  [field: string]: any
}

const ALARM_RANKS: Record<string, number | undefined> = { alerts: 5, faults: 4, warn: 3, notice: 2 }
const alarmRank = ({ type }: Alarm) => ALARM_RANKS[type ?? ''] ?? 0

/** The alarm to show first comes first: by kind, then by level, then the older one. */
export function alramInfoSort(a: Alarm, b: Alarm): number {
  if (a.type !== b.type) return alarmRank(b) - alarmRank(a) || 1
  if (a.level !== b.level) return (b.level ?? 0) - (a.level ?? 0)
  return a.time && b.time ? a.time - b.time : 0
}

export const isSameAlarm = (a: Alarm, b: Alarm) => a.time === b.time && a.name === b.name

export function filterAlarmConfig<T extends { alarms?: Alarm[] }>(config: T): T {
  if (config.alarms) {
    config.alarms = config.alarms
      .filter(({ action }) => action?.type && action.type !== 'none')
      .sort(alramInfoSort)
  }
  return config
}

// --- Homes, their rooms and what stands in them

interface Group {
  id: any
  snos?: string[]
  [field: string]: any
}

interface Room {
  id?: any
  name?: string
  /** The home's own room for whatever was not placed yet. */
  default?: boolean
  devices?: DeviceIdentity[]
  groups?: Group[]
}

interface Home {
  name?: string
  owner?: boolean
  homeNickName?: string
  homeUserMobile?: string
  homeUserEmail?: string
  rooms?: Room[]
}

interface DeviceList {
  data: DeviceRecord[]
}

export const getHomeName = (home: Home) => home.name

/** Who shared this home with the user; nothing for the user's own. */
export function getShareSubName(home: Home): string | undefined {
  if (home.owner || globals.isAnonymous) return undefined
  const name = home.homeNickName || home.homeUserMobile || home.homeUserEmail || ''
  return translate('SHARE_HOME_NAME', { name })
}

const isIn = (devices: DeviceIdentity[] | undefined, device: DeviceIdentity) =>
  devices?.some((entry) => isSameDevice(entry, device)) ?? false

export const getHomeDevices = (home: Home, deviceList: DeviceList): DeviceRecord[] =>
  (home.rooms ?? []).flatMap((room) => deviceList.data.filter((device) => isIn(room.devices, device)))

/** Groups as entries that can stand in a list of devices; the last one of the home comes first. */
export function getHomeGroups(home: Home, deviceList: DeviceList) {
  const entries: (Group & { groupID: any; productKey: string; roomId: any; roomName?: string })[] = []
  for (const room of home.rooms ?? []) {
    for (const group of room.groups ?? []) {
      const first = group.snos?.length && deviceList.data.find(({ sno }) => sno === group.snos![0])
      if (!first) continue
      entries.unshift({
        ...group,
        snos: [...group.snos!],
        groupID: group.id,
        roomName: room.default ? getSecondAreaDefaultName() : room.name,
        roomId: room.id,
        productKey: first.productKey,
      })
    }
  }
  return entries
}

/** Functions are kept: device records carry the operations of their transports. */
function deepCopy<T>(value: T): T {
  if (Array.isArray(value)) return value.map(deepCopy) as T
  if (value === null || typeof value !== 'object') return value
  return Object.fromEntries(Object.entries(value).map(([key, entry]) => [key, deepCopy(entry)])) as T
}

export const getGroup = (room?: Room, devices?: DeviceRecord[]): Group[] =>
  (room?.groups ?? [])
    .filter(({ snos }) => snos?.some((sno) => devices?.some((device) => device.sno === sno)))
    .map(deepCopy)

export const getRoomDevices = (room?: Room, devices?: DeviceRecord[]): DeviceRecord[] =>
  (devices ?? []).filter((device) => isIn(room?.devices, device)).map(deepCopy)

export const filterRooms = <T>(rooms: T): T => rooms

// --- Wallpapers of homes

/** Text over a light one is dark. */
export const WALLPAPERS = [
  { name: 'bg_a', light: true, source: require('@/assets/images/wallpapers/bg_a_x.png') },
  { name: 'bg_b', light: true, source: require('@/assets/images/wallpapers/bg_b_x.png') },
  { name: 'bg_c', light: false, source: require('@/assets/images/wallpapers/bg_c_x.png') },
  { name: 'bg_d', light: false, source: require('@/assets/images/wallpapers/bg_d_x.png') },
]

/** What is stored for a home's wallpaper is the address of a picture or names one of the four built-in ones. */
export function wallPaperTransform(wallpaper?: string | null) {
  if (wallpaper && !wallpaper.includes('static')) {
    return {
      wallPaper: wallpaper,
      source: { uri: wallpaper, cache: 'force-cache' as const },
      index: -1,
      value: wallpaper,
    }
  }
  const index = Math.max(
    0,
    WALLPAPERS.findIndex(({ name }) => wallpaper?.includes(name)),
  )
  const { name, source } = WALLPAPERS[index]
  return { wallPaper: `${name}_x.png`, source, index, value: `default/static/${name}` }
}

/** In dark mode every built-in wallpaper gives way to the dark one. */
export const getHomeWallPaperTransform = (wallpaper?: string | null) =>
  wallPaperTransform(ThemeManager.isDarkMode && wallpaper?.includes('static') ? 'static/bg_d' : wallpaper)

// --- Widgets outside the app

interface WidgetEntry extends DeviceIdentity {
  name?: string
  sort?: number
  config?: { sort?: number; [field: string]: any }[]
  [field: string]: any
}

const bySort = (a: { sort?: number }, b: { sort?: number }) => (a.sort ?? 0) - (b.sort ?? 0)

/** The entries whose device is still there, each under the device's present name. */
function livingEntries<T extends WidgetEntry>(entries: T[] | null | undefined, deviceList: DeviceList) {
  return (entries ?? []).filter((entry) => {
    const device = deviceList.data.find((record) => isSameDevice(record, entry))
    if (device) entry.name = device.name
    return device !== undefined
  })
}

export const getWidgetConfigList = <T extends WidgetEntry>(
  entries: T[] | null | undefined,
  deviceList: DeviceList,
) => livingEntries(entries, deviceList).sort(bySort)

export const getWidgetAndroidConfigList = <T extends WidgetEntry>(
  entries: T[] | null | undefined,
  deviceList: DeviceList,
) =>
  livingEntries(entries, deviceList)
    .flatMap((entry) =>
      (entry.config ?? []).map((oneConfig: NonNullable<T['config']>[number]) => ({ ...entry, oneConfig })),
    )
    .sort((a, b) => bySort(a.oneConfig, b.oneConfig))

interface SceneLook {
  id?: any
  name?: string
  icon?: any
}

export const getSceneWidgetList = <T extends SceneLook>(
  entries: T[] | null | undefined,
  scenes: SceneLook[],
) =>
  (entries ?? []).filter((entry) => {
    const scene = scenes.find(({ id }) => id === entry.id)
    if (scene) Object.assign(entry, { name: scene.name, icon: scene.icon })
    return scene !== undefined
  })

// --- Pages

/** Dresses the agreement pages, which are web pages, in the app's theme. */
export function getJS(): string {
  const css = ThemeManager.isDarkMode
    ? `:root { --bg-color: #232323 !important; --text-color: #f1f1f1 !important; }
       body { color: rgb(241, 241, 241) !important; }
       .content { background: #232323 !important; }
       .content strong, .content p > span { color: #f1f1f1 !important; }`
    : `:root { --bg-color: #ffffff !important; --text-color: #333333 !important; }
       body { background: #fff !important; }`
  return `(function () {
  var style = document.createElement('style')
  style.textContent = ${JSON.stringify(css)}
  document.head.appendChild(style)
})()
true`
}

export const goToLoginPage = () => navigation.reset({ name: 'Login' })

/** Whoever comes from an appliance can also write to us. */
export const FROM_DEVICE = 'FromDevice'

/** The questions about an appliance. */
export function goToDeviceHelp(device: DeviceRecord) {
  const [name] = (device.name || device.alias || '').split('-')
  navigation.navigate('DeviceFAQ', { device, title: name || translate('USE_HELP'), type: FROM_DEVICE })
}
