import { say } from './otherAppPage'

/** The browser's phone stands in a home with these networks around it. Appliances join them with the right password. */
export const wifiNetworks = [
  { ssid: 'Home', password: 'sleep-tight' },
  { ssid: 'Home-5G', password: 'sleep-tight' },
  { ssid: 'Grandma', password: 'apple-pie' },
  { ssid: 'Cafe', password: '' },
]

const KEY = 'phone.wifi'
const CHANGE = 'phone.wifi.change'

/** Appliances' own networks: they lead nowhere else, and each is gone once its appliance has joined another. */
let hotspots: string[] = []
/** The one that the phone has joined. */
let hotspot = ''

export const isInHotspot = () => hotspot !== ''

/** The network that the phone is on; '' while it uses mobile data. */
export const currentWifi = () => hotspot || (localStorage.getItem(KEY) ?? 'Home')

export function joinWifi(ssid: string) {
  hotspot = hotspots.includes(ssid) ? ssid : ''
  if (!hotspot) localStorage.setItem(KEY, ssid)
  window.dispatchEvent(new Event(CHANGE))
}

/** Without the one that it was in, the phone is back in the network before. */
export function setHotspots(names: string[]) {
  hotspots = names
  if (!hotspot || names.includes(hotspot)) return
  hotspot = ''
  window.dispatchEvent(new Event(CHANGE))
}

export function onWifi(listener: () => void) {
  window.addEventListener(CHANGE, listener)
  return () => window.removeEventListener(CHANGE, listener)
}

/** What the settings page says of each of them. */
export const wifiChoices = () => [
  ...wifiNetworks.map(({ ssid, password }) => ({
    ssid,
    name: ssid,
    note: password ? say(`密码 ${password}`, `Password ${password}`) : say('无密码', 'No password'),
  })),
  ...hotspots.map((ssid) => ({ ssid, name: ssid, note: say('无互联网', 'No Internet') })),
  { ssid: '', name: say('仅使用移动数据', 'Mobile data only'), note: '' },
]
