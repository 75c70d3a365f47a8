/** Named events of the app with their payloads. */
export interface AppEvents {
  startCheckNetWork: {
    haveAgreeFirstTimeLicense: boolean
    callback?: (state: { haveNetwork: boolean }) => void
  }
  onCheckLicense: boolean
  firstAgreeLicenseEvent: undefined
  hideSplashScreen: undefined
  hideSplashAndShowLogin: undefined
  CtrlDeviceSynchronizeFinishEvent: undefined
  StateDeviceSynchronizeFinishEvent: undefined
  SceneSynchronizeFinishEvent: undefined
  /** A page that was left has done its work only now. */
  doneLate: undefined
  /** A form has saved other values for a record. */
  corrected: { what: 'feeding' | 'pumping' | 'measurement'; id: number; fields: object }
}

type Listener<K extends keyof AppEvents> = (payload: AppEvents[K]) => void

const listeners = new Map<keyof AppEvents, Set<Listener<never>>>()

/** One app-wide channel; a listener that throws doesn't keep the event from the others. */
export const appEvents = {
  emit<K extends keyof AppEvents>(
    name: K,
    ...[payload]: AppEvents[K] extends undefined ? [] : [AppEvents[K]]
  ) {
    for (const listener of [...(listeners.get(name) ?? [])]) {
      try {
        ;(listener as Listener<K>)(payload as AppEvents[K])
      } catch (error) {
        console.error(error)
      }
    }
  },
  /** Returns the function that ends the subscription. */
  on<K extends keyof AppEvents>(name: K, listener: Listener<K>) {
    const group = listeners.get(name) ?? new Set()
    listeners.set(name, group)
    group.add(listener as Listener<never>)
    return () => void group.delete(listener as Listener<never>)
  },
}
