import { setStyle } from 'expo-navigation-bar'
import { Platform } from 'react-native'
import type { SystemBars } from './types'

export const systemBars: SystemBars = {
  // The navigation bar itself is transparent: only its buttons can be made dark or light.
  setNavigationBarColor(colour) {
    // iPhones have no such bar.
    if (Platform.OS !== 'android') return
    const [red, green, blue] = [1, 3, 5].map((at) => Number.parseInt(colour.slice(at, at + 2), 16))
    setStyle(red * 0.3 + green * 0.59 + blue * 0.11 > 140 ? 'dark' : 'light')
  },
}
