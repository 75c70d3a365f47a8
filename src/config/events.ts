export type RecordKind = 'pumping' | 'feeding' | 'measurement'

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
  /** The server has answered a page that was closed meanwhile: the page in front reloads. */
  lateAnswer: undefined
  /** A form has saved a record of this kind: what pages show of such records is out of date. */
  recorded: RecordKind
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
