import {
  CommonActions,
  DarkTheme,
  DefaultTheme,
  type NavigationAction,
  NavigationContainer,
  type NavigationState,
  type ParamListBase,
  type Router,
  StackActions,
} from '@react-navigation/native'
import { createStackNavigator } from '@react-navigation/stack'
import { useEffect, useMemo } from 'react'
import { useReducedMotion } from '@/components/hooks/useReducedMotion'
import { TapGuard } from '@/components/layers/TapGuard'
import { setData } from '@/config/keyRegistry'
import { settings } from '@/config/settings'
import { afterFrame } from '@/config/utils/frame'
import { crashReporter } from '@/platform/crashReporter'
import { pageAddress } from '@/platform/pageAddress'
import { setFrontPage } from '@/services/layers'
import type { RouteName } from '@/services/navigation'
import { type NavigationHandle, setNavigation } from '@/services/navigation'
import { pageColour } from '@/theme/colours'
import { useDarkMode } from '@/theme/darkMode'
import { DynamicColors } from '@/theme/kit'
import { FocusReturn } from './FocusReturn'
import { defaultHeaderOptions, type HeaderContext, type HeaderOptions, pageHeader } from './headers'
import { container, withPageLoading } from './pageLoading'
import { withRouteReuse } from './routeReuse'
import { tabs } from './routes'
import { routeTable } from './routeTable'
import { loadScreen, screenOf } from './screens'

const { Navigator, Screen } = createStackNavigator<ParamListBase>()

const routesNow = () => (container.isReady() ? (container.getRootState()?.routes ?? []) : [])
/** Dispatches to the app's own stack, also while a stack inside a tab has the focus. */
const inStack = (action: object) =>
  container.dispatch({ ...action, target: container.getRootState()?.key } as never)

const handle = (names: Set<string>): NavigationHandle => ({
  isReady: () => container.isReady(),
  // Not limited to the stack, since `name` may be a tab.
  navigate: (name, params, key) =>
    container.dispatch({ type: 'NAVIGATE', payload: { name, params, key } } as never),
  open(name, params) {
    if (!names.has(name) && !Object.hasOwn(tabs, name)) return false
    this.navigate(name as RouteName, params)
    return true
  },
  push: (name, params) => names.has(name) && inStack(StackActions.push(name, params)),
  replace: (name, params) => names.has(name) && inStack(StackActions.replace(name, params)),
  canGoBack: () => container.canGoBack(),
  goBack: () => container.canGoBack() && container.goBack(),
  reset: (...routes) =>
    routes.every(({ name }) => names.has(name)) &&
    inStack(CommonActions.reset({ index: routes.length - 1, routes })),
  routes: routesNow,
  closing() {
    const page = routesNow().at(-1)?.key
    return new Promise((settle) => {
      const stop = container.addListener('state', () => {
        if (routesNow().some(({ key }) => key === page)) return
        stop()
        settle()
      })
    })
  },
})

/** The value of `getData('navigation')`. Actions whose source route isn't open are ignored. */
const rootNavigator = {
  dispatch(action: { type: string; source?: string }) {
    if (action.source && !routesNow().some(({ key }) => key === action.source)) return
    container.dispatch(action as never)
  },
  get state() {
    return { nav: container.getRootState() }
  },
}

/** Number of steps back in the browser's history. The first page has one while another tab than the first is open. */
const steps = () => (container.canGoBack() ? routesNow().length : 0)
const showAddress = () => pageAddress.show(container.getCurrentRoute()?.name ?? '', steps())
const updateFrontPage = () => setFrontPage(routesNow().at(-1))

/** Pages that open only by their address in a browser: nothing in the app leads to them. */
const addressPages = (loggedIn: boolean) => [
  ...(loggedIn ? [] : ['MailLogin', 'Register', 'ForgetPwd']),
  ...(settings.production ? [] : ['Developer']),
]

function firstPages(loggedIn: boolean) {
  const pageInAddress = pageAddress.initialScreen()
  const names = [
    loggedIn ? 'Main' : 'Login',
    ...addressPages(loggedIn).filter((name) => name === pageInAddress),
  ]
  return names.map((name) => ({ name }))
}

/** Removes React Navigation's font families, so that titles and tabs get the app's font. */
const withoutFamily = <F extends object>(fonts: F) =>
  Object.fromEntries(Object.entries(fonts).map(([name, { fontWeight }]) => [name, { fontWeight }])) as F

/** A page without an opaque header fills the whole screen, and itself keeps clear of the phone's navigation bar. */
const withWholeScreen = (header: HeaderOptions): HeaderOptions =>
  header.headerShown === false || header.headerTransparent
    ? { ...header, cardStyle: { paddingBottom: 0 } }
    : header

/** Loads the files of the pages that the app begins with. */
export const readFirstPages = (loggedIn: boolean) =>
  Promise.all(firstPages(loggedIn).map(({ name }) => loadScreen(name)))

const routerOf = <S extends NavigationState, A extends NavigationAction>(router: Router<S, A>) =>
  withPageLoading({ ...router, ...withRouteReuse(router) })

/** Called once per start, when it is known whether somebody is logged in. */
export function createAppNavigator(loggedIn: boolean) {
  const routes = routeTable()
  const names = new Set(Object.keys(routes))
  const first = firstPages(loggedIn)
  const screens = Object.entries(routes).map(([name, route]) => (
    <Screen
      key={name}
      name={name}
      getComponent={() => screenOf(name)}
      options={(context) => withWholeScreen(pageHeader(route, screenOf(name), context as HeaderContext))}
    />
  ))

  return function AppNavigator() {
    const dark = useDarkMode()
    const isMotionReduced = useReducedMotion()
    const theme = useMemo(() => {
      const base = dark ? DarkTheme : DefaultTheme
      return {
        ...base,
        fonts: withoutFamily(base.fonts),
        colors: {
          ...base.colors,
          primary: DynamicColors.tintColor.value,
          background: pageColour.value,
          card: DynamicColors.navBarColor.value,
          text: DynamicColors.normalTextColor.value,
        },
      }
    }, [dark])

    useEffect(
      () =>
        pageAddress.onBack(() => {
          if (container.canGoBack()) container.goBack()
          // Not after the next render: the user may go back again before it.
          showAddress()
        }),
      [],
    )

    return (
      <NavigationContainer
        ref={container}
        initialState={{ index: first.length - 1, routes: first }}
        theme={theme}
        documentTitle={{ enabled: false }}
        onReady={() => {
          setNavigation(handle(names))
          setData('navigation', rootNavigator)
          crashReporter.traceNavigation(container as never)
          updateFrontPage()
          void afterFrame().then(showAddress)
        }}
        // Adds the history entry immediately: going back before it exists would close two pages.
        onStateChange={() => {
          showAddress()
          updateFrontPage()
        }}
      >
        <Navigator
          screenOptions={() => ({
            ...defaultHeaderOptions(),
            ...(isMotionReduced && { animation: 'none' }),
          })}
          screenLayout={({ children }) => (
            <>
              {children}
              <FocusReturn />
            </>
          )}
          layout={({ children, state }) => (
            <>
              {children}
              <TapGuard page={state.routes.at(-1)?.key} />
            </>
          )}
          UNSTABLE_router={routerOf as never}
        >
          {screens}
        </Navigator>
      </NavigationContainer>
    )
  }
}
