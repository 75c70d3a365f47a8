export type RecordKind = 'pumping' | 'feeding' | 'measurement'

/** A record that was saved or deleted on this phone. Pages that show such records update themselves by it. */
export interface RecordChange {
  kind: RecordKind
  deed: 'added' | 'corrected' | 'deleted'
  /**
   * Added: all fields except the id, which is only known once the server lists the record. Corrected: the id and the
   * new values. Deleted: the id. Pumpings belong to no baby.
   */
  record: { id?: number; babyId?: string | number; [field: string]: unknown }
}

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
  recorded: RecordChange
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
