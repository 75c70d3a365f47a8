/** How the Android side draws a pump. */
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

/** The pump that the Android side may show and control by itself. */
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
  // Android: a window over other apps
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

/** What the notification keeps of the pump that it stands for. */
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

/** Where a pump can be shown while the app is not in front. */
export interface PumpIsland {
  system: 'android' | 'ios'
  /** Missing in builds without it. */
  module: PumpIslandModule | null
  /** Hears presses on the window or the live activity. */
  on(event: string, listener: (payload: any) => void): () => void
  /** The way out where there is no module. There is one notification: a new one takes its place. */
  notification: {
    prepare(names: { channel: string; button: string }): Promise<void>
    show(notification: PumpNotification): Promise<void>
    dismiss(): Promise<void>
    onPress(listener: (data: PumpNotificationData) => void): () => void
  }
}
