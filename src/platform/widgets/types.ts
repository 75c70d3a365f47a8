/** The data with which home-screen widgets send their own requests to the servers. */
export interface WidgetAppInfo {
  token: string
  uid: string | null
  appKey: string
  openUrl: string
  aepUrl: string
  m2mUrl: string
  m2mStageUrl: string
  languageKey: string
  tintColor: string
}

export type WidgetKind = 'control' | 'state' | 'scene'

/** The lists that the widgets on the phone's home screen show. */
export interface WidgetLists {
  save(kind: WidgetKind, entries: object[]): Promise<void>
  /** Undefined when there is no list, or when it can't be read. */
  read(kind: WidgetKind): Promise<any[] | undefined>
  clear(): Promise<unknown>
}

export interface Widgets extends Omit<WidgetLists, 'clear'> {
  setUpAppInfo(info: WidgetAppInfo): Promise<void>
  /** Forgets the lists and the app information with its token. */
  clearAllData(): Promise<void>
}
