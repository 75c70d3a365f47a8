/** The name of a page or tab in `navigation/routes.ts`. */
export type RouteName = keyof ReactNavigation.RootParamList

/** The navigator, for code outside of screens. Calls for a page that the configuration has switched off do nothing. */
export interface NavigationHandle {
  isReady(): boolean
  /**
   * Goes back to the route when the stack holds it, else adds it. With a `key`, it looks for the route with that key
   * instead of the name, and gives the key to a new route.
   */
  navigate(name: RouteName, params?: object, key?: string): void
  /** `navigate` for a name from outside, such as from a link or notice; false when the app has no such page. */
  open(name: string, params?: object): boolean
  push(name: RouteName, params?: object): void
  replace(name: RouteName, params?: object): void
  /** Whether `goBack` leads anywhere, be it to another tab. */
  canGoBack(): boolean
  goBack(): void
  /** Makes the stack consist of these routes; the last one is shown. */
  reset(...routes: { name: RouteName; params?: object }[]): void
  /** The root stack's routes, the first one at the bottom. */
  routes(): { key: string; name: string; params?: object }[]
  /** Resolves when the page that is open now has closed. */
  closing(): Promise<void>
}

let handle: NavigationHandle | undefined

export const setNavigation = (next: NavigationHandle | undefined) => {
  handle = next
}

/** Calls do nothing until the navigator is mounted. */
export const navigation: NavigationHandle = {
  isReady: () => handle?.isReady() ?? false,
  navigate: (name, params, key) => handle?.navigate(name, params, key),
  open: (name, params) => handle?.open(name, params) ?? false,
  push: (name, params) => handle?.push(name, params),
  replace: (name, params) => handle?.replace(name, params),
  canGoBack: () => handle?.canGoBack() ?? false,
  goBack: () => handle?.goBack(),
  reset: (...routes) => handle?.reset(...routes),
  routes: () => handle?.routes() ?? [],
  closing: () => handle?.closing() ?? new Promise(() => {}),
}

export const goToLoginPage = () => navigation.reset({ name: 'Login' })
