/** The navigator as code outside screens sees it. A name that the route table lacks changes nothing. */
export interface NavigationHandle {
  isReady(): boolean
  /**
   * Goes back to the route when the stack holds it, else adds it. With a `key`, the route with that key counts
   * instead of the one with that name; a new one gets it.
   */
  navigate(name: string, params?: object, key?: string): void
  push(name: string, params?: object): void
  replace(name: string, params?: object): void
  /** Whether `goBack` leads anywhere, be it to another tab. */
  canGoBack(): boolean
  goBack(): void
  /** Makes the stack consist of these routes; the last one is shown. */
  reset(...routes: { name: string; params?: object }[]): void
  /** The root stack's routes, the first one at the bottom. */
  routes(): { key: string; name: string; params?: object }[]
}

let handle: NavigationHandle | undefined

export const setNavigation = (next: NavigationHandle | undefined) => {
  handle = next
}

/** Does nothing until the navigator stands. */
export const navigation: NavigationHandle = {
  isReady: () => handle?.isReady() ?? false,
  navigate: (name, params, key) => handle?.navigate(name, params, key),
  push: (name, params) => handle?.push(name, params),
  replace: (name, params) => handle?.replace(name, params),
  canGoBack: () => handle?.canGoBack() ?? false,
  goBack: () => handle?.goBack(),
  reset: (...routes) => handle?.reset(...routes),
  routes: () => handle?.routes() ?? [],
}
