import { AppState, BackHandler, Linking, Platform } from 'react-native'
import type { AppLife, AppLifeState } from './types'

const named = (state: string | null | undefined): AppLifeState =>
  state === 'background' || state === 'inactive' ? state : 'active'

export const appLife: AppLife = {
  state: () => named(AppState.currentState),
  onStateChange(listener) {
    const subscription = AppState.addEventListener('change', (state) => listener(named(state)))
    return () => subscription.remove()
  },
  initialLink: async () => (await Linking.getInitialURL()) ?? null,
  onLink(listener) {
    const subscription = Linking.addEventListener('url', ({ url }) => listener(url))
    return () => subscription.remove()
  },
  // The phone refuses a link when no app is there for it.
  openLink: (link) =>
    Linking.openURL(link).then(
      () => true,
      () => false,
    ),
  openSettings: () => Linking.openSettings(),
  exit() {
    BackHandler.exitApp()
    return Platform.OS === 'android'
  },
}
