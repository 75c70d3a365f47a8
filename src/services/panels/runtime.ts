let provide: () => Promise<unknown> = async () => {}
let provided: Promise<unknown> | undefined

/** The libraries that panels use as global variables. `setLibraries` says how to load them. */
export const panelRuntime = {
  /** Components for panels that are loaded with the libraries, by name; complete once `ready` has resolved. */
  components: {} as Record<string, () => unknown>,
  setLibraries(load: () => Promise<unknown>) {
    provide = load
    provided = undefined
  },
  /** Resolves when panel code may run; the first call loads the libraries. */
  ready() {
    provided ??= provide().catch((error) => {
      provided = undefined
      throw error
    })
    return provided
  },
}
