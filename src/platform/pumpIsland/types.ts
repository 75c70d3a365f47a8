/** The state of a pump, as Android's floating window shows it. */
export interface PumpIslandState {
  powerStatus: boolean
  startStatus: boolean
  workTimeSeconds: number
  workMode: number
  levelRaw: number
  sxhKey: string
  sxhStatus: number
  sxhModeStatus: number
  sxhModeRaw?: number[]
}

/** The pump that Android's native module shows and controls by itself. */
export type PreparedSession = [
  sdkDeviceId: string,
  deviceId: string,
  deviceName: string,
  powerStatus: boolean,
  startStatus: boolean,
  isActive: boolean,
  connectType: string,
  mac: string,
  productKey: string,
  address: string,
  appId: string,
  token: string,
  workTimeSeconds: number,
  workMode: number,
  levelRaw: number,
]

/** The native module "PumpIsland". Older builds lack some of its operations. */
interface PumpIslandModule {
  // Android: a floating window over other apps
  prepareSession?(...session: PreparedSession): unknown
  hasOverlayPermission?(): Promise<boolean>
  openOverlaySettings?(): unknown
  showOverlayNow?(): unknown
  updateState?(state: PumpIslandState): unknown
  update?(
    deviceName: string,
    powerStatus: boolean,
    startStatus: boolean,
    workTimeSeconds: number,
    workMode: number,
    levelRaw: number,
  ): unknown
  hide?(): unknown
  // iPhones: a live activity
  startActivity?(content: object): unknown
  updateActivity?(content: object): unknown
  endActivity?(): unknown
  syncControlContext?(context: object | null): unknown
}

/** Data about the pump, which the notification stores and gives back at a press. */
export interface PumpNotificationData {
  deviceId?: string
  powerStatus?: boolean
  action?: string
}

interface PumpNotification {
  title: string
  body: string
  data: PumpNotificationData
}

/** Shows a pump while the app is in the background: in Android's floating window or an iPhone's live activity. */
export interface PumpIsland {
  system: 'android' | 'ios'
  /** Null in builds without the native module. */
  module: PumpIslandModule | null
  /** Listens to presses on the window or the live activity. */
  on(event: string, listener: (payload: any) => void): () => void
  /** Used instead in builds without the module. A new notification replaces the former one. */
  notification: {
    prepare(names: { channel: string; button: string }): Promise<void>
    show(notification: PumpNotification): Promise<void>
    dismiss(): Promise<void>
    onPress(listener: (data: PumpNotificationData) => void): () => void
  }
}
