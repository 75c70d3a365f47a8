/** The navigator as code outside screens sees it. A name that the route table lacks changes nothing. */
export interface NavigationHandle {
  isReady(): boolean
  navigate(name: string, params?: object): void
  push(name: string, params?: object): void
  replace(name: string, params?: object): void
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
  navigate: (name, params) => handle?.navigate(name, params),
  push: (name, params) => handle?.push(name, params),
  replace: (name, params) => handle?.replace(name, params),
  goBack: () => handle?.goBack(),
  reset: (...routes) => handle?.reset(...routes),
  routes: () => handle?.routes() ?? [],
}
