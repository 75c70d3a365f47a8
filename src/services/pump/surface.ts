import type { PumpLevelState } from './levelCodec'

/** The running pump as the control surface outside the app shows it. */
export interface PumpIslandSession extends Partial<Omit<PumpLevelState, 'isSxhRestMode'>> {
  deviceId: string
  sdkDeviceId: string
  deviceName: string
  mac: string
  productKey: string
  powerStatus: boolean
  startStatus: boolean
  connectType: 'BLE' | 'MQTT'
  isWorking: boolean
  workTimeSeconds: number
}

/** Whatever names a pump. */
export type PumpIds = Partial<Pick<PumpIslandSession, 'deviceId' | 'sdkDeviceId' | 'mac' | 'productKey'>>

/** A press on the surface; what it doesn't say is taken from the session. */
export interface PumpPress {
  deviceId: string
  sdkDeviceId?: string
  /** It came from the surface itself, not from the notification. */
  fromOverlay?: boolean
}

export interface PumpPressHandlers {
  onPowerToggle(press: PumpPress & { powerStatus: boolean }): Promise<void>
  onStartToggle(press: PumpPress & { startStatus: boolean }): Promise<void>
  onModeChange(press: PumpPress & { workMode?: number }): Promise<void>
  onLevelChange(press: PumpPress & { workMode?: number; levelRaw: number }): Promise<void>
}

/** What controls a pump from outside the app: a floating window, a live activity or a notification. */
export interface PumpSurface {
  getCurrentPumpIslandSession(): PumpIslandSession | null
  /** What is known of a pump: the session if it is the one shown, else its latest data; null for a strange one. */
  getPumpState(pump: PumpIds): PumpIslandSession | null
  updatePumpIslandSession(patch: Partial<PumpIslandSession> | null): void
  clearPumpIslandSession(): void
  onAppStateChangeForPumpIsland(state: string): void
  initPumpIslandListeners(handlers: PumpPressHandlers): void
  destroyPumpIslandListeners(): void
}
