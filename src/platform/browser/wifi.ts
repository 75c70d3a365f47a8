import { say } from './otherAppPage'

/** The Wi-Fi networks around the simulated phone. Appliances join them with the right password. */
export const wifiNetworks = [
  { ssid: 'Home', password: 'sleep-tight' },
  { ssid: 'Home-5G', password: 'sleep-tight' },
  { ssid: 'Grandma', password: 'apple-pie' },
  { ssid: 'Cafe', password: '' },
]

const KEY = 'phone.wifi'
const CHANGE = 'phone.wifi.change'

/** Wi-Fi hotspots of new appliances, without Internet. Each disappears when its appliance joins another network. */
let hotspots: string[] = []
/** The hotspot that the phone has joined; '' for none. */
let hotspot = ''

export const isInHotspot = () => hotspot !== ''

/** The network that the phone is on; '' while it uses mobile data. */
export const currentWifi = () => hotspot || (localStorage.getItem(KEY) ?? 'Home')

export function joinWifi(ssid: string) {
  hotspot = hotspots.includes(ssid) ? ssid : ''
  if (!hotspot) localStorage.setItem(KEY, ssid)
  window.dispatchEvent(new Event(CHANGE))
}

/** When the hotspot disappears that the phone has joined, the phone returns to its former network. */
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

/** The networks to choose from on the settings page. */
export const wifiChoices = () => [
  ...wifiNetworks.map(({ ssid, password }) => ({
    ssid,
    name: ssid,
    note: password ? say(`密码 ${password}`, `Password ${password}`) : say('无密码', 'No password'),
  })),
  ...hotspots.map((ssid) => ({ ssid, name: ssid, note: say('无互联网', 'No Internet') })),
  { ssid: '', name: say('仅使用移动数据', 'Mobile data only'), note: '' },
]
