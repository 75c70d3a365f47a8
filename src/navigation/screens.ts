import type { ComponentType } from 'react'
import { withErrorBoundary } from './ErrorBoundary'
import type { Header, HeaderOptions } from './headers'
import { NotBuiltPage } from './NotBuiltPage'
import { notBuilt } from './notBuilt'

export type Screen = ComponentType<any> & {
  /** What a screen says about its own header. Its route has the last word. */
  navigationOptions?: HeaderOptions | Header
}

/** The file of each route's screen. It is read when the route is first shown. */
export const files: Record<string, () => Screen> = {
  Login: () => require('@/screens/CustomLoginScreen/LoginScreen').default,
  MailLogin: () => require('@/screens/NewLoginScreen/MailLogin').default,
  ForgetPwd: () => require('@/screens/NewLoginScreen/ForgetPwd').default,
  BindPhone: () => require('@/screens/NewLoginScreen/BindPhone').default,
  Register: () => require('@/screens/NewLoginScreen/Register').default,
  ProfileSetupStep1: () => require('@/screens/ProfileSetupScreen/ProfileSetupWizard').default,
  Main: () => require('./MainTabs').default,
  My: () => require('@/screens/My/MyScreen').default,
  Account: () => require('@/screens/My/Account').default,
  SelectLanguage: () => require('@/screens/Settings/SelectLanguage').default,
  UserLicense: () => require('@/screens/About/UserLicense').default,
  PrivacyLicense: () => require('@/screens/About/PrivacyLicense').default,
  HomeStack: () => require('@/screens/HomeScreen/HomeScreen').default,
  AddDevicePermissionSettings: () => require('@/screens/ConfigDevice/AddDevicePermissionSettings').default,
  TemplateScreen: () => require('@/screens/TemplateScreen/TemplateScreen').default,
  SubTemplateScreen: () => require('@/screens/TemplateScreen/TemplateScreen').default,
}

const screens = new Map<string, Screen>()

function load(name: string): Screen {
  if (notBuilt.has(name)) return NotBuiltPage
  try {
    return files[name]()
  } catch (error) {
    // Thrown again where the error page can take its place.
    return () => {
      throw error
    }
  }
}

/** The screen of a route or tab; a fault in it shows the error page instead. */
export function screenOf(name: string) {
  let screen = screens.get(name)
  if (!screen) {
    screen = withErrorBoundary(load(name)) as Screen
    screens.set(name, screen)
  }
  return screen
}

export function ownHeader(screen: Screen, context: Parameters<Header>[0]): HeaderOptions {
  const { navigationOptions } = screen
  return typeof navigationOptions === 'function' ? navigationOptions(context) : { ...navigationOptions }
}
