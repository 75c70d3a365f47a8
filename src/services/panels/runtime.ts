let provide: () => Promise<unknown> = async () => {}
let provided: Promise<unknown> | undefined

/** The libraries that panels find under their global names. The app says how they are made ready. */
export const panelRuntime = {
  /** Those that the table of components hands on as they are; there once `ready` has resolved. */
  components: {} as Record<string, () => unknown>,
  setLibraries(load: () => Promise<unknown>) {
    provide = load
    provided = undefined
  },
  /** Resolves when panel code may run; the first panel brings the libraries in. */
  ready() {
    provided ??= provide().catch((error) => {
      provided = undefined
      throw error
    })
    return provided
  },
}
