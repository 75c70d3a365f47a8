import type { PumpLevelState } from './levelCodec'

/** A pump that can be controlled from outside the app, as it is called and reached there. */
export interface ShownPump {
  deviceId: string
  sdkDeviceId: string
  deviceName: string
  mac: string
  productKey: string
  connectType: 'BLE' | 'MQTT'
}

/** The pump with what it does. Whatever belongs to a comfort cycle is there only while one runs. */
export interface PumpIslandSession
  extends ShownPump,
    Pick<PumpLevelState, 'workMode' | 'levelRaw' | 'sxhStatus'>,
    Partial<Pick<PumpLevelState, 'sxhKey' | 'sxhModeRaw' | 'sxhModeStatus'>> {
  powerStatus: boolean
  startStatus: boolean
  isWorking: boolean
  workTimeSeconds: number
}

/** Whatever names a pump; without any of it, the one at hand is meant. */
export type PumpIds = Partial<Pick<ShownPump, 'deviceId' | 'sdkDeviceId' | 'mac' | 'productKey'>>

/** A press on the surface. */
export interface PumpPress {
  deviceId: string
  sdkDeviceId?: string
}

export interface PumpPressHandlers {
  onPowerToggle(press: PumpPress & { powerStatus: boolean }): Promise<void>
  onStartToggle(press: PumpPress & { startStatus: boolean }): Promise<void>
  onModeChange(press: PumpPress & { workMode?: number }): Promise<void>
  onLevelChange(press: PumpPress & { workMode?: number; levelRaw: number }): Promise<void>
}

/** What controls a pump from outside the app: a floating window, a live activity or a notification. */
export interface PumpSurface {
  readonly isShown: boolean
  getCurrentPumpIslandSession(): PumpIslandSession | null
  /** `null` for a pump that isn't the user's. */
  getPumpState(pump: PumpIds): PumpIslandSession | null
  /** Chooses the pump that is shown. Its state always comes from its own reports, never from the patch. */
  updatePumpIslandSession(patch: Partial<PumpIslandSession> | null): void
  clearPumpIslandSession(): void
  onAppStateChangeForPumpIsland(state: string): void
  initPumpIslandListeners(handlers: PumpPressHandlers): void
  destroyPumpIslandListeners(): void
}
