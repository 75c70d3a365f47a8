import type { PumpLevelState } from './levelCodec'

/** A pump that can be controlled from outside the app: its name, and how it is reached. */
export interface ShownPump {
  deviceId: string
  sdkDeviceId: string
  deviceName: string
  mac: string
  productKey: string
  connectType: 'BLE' | 'MQTT'
}

/** A pump with its state. `sxhKey`, `sxhModeRaw` and `sxhModeStatus` are there only while a comfort cycle runs. */
export interface PumpIslandSession
  extends ShownPump,
    Pick<PumpLevelState, 'workMode' | 'levelRaw' | 'sxhStatus'>,
    Partial<Pick<PumpLevelState, 'sxhKey' | 'sxhModeRaw' | 'sxhModeStatus'>> {
  powerStatus: boolean
  startStatus: boolean
  isWorking: boolean
  workTimeSeconds: number
}

/** Ids that identify a pump; without any, the one that is shown is meant. */
export type PumpIds = Partial<Pick<ShownPump, 'deviceId' | 'sdkDeviceId' | 'mac' | 'productKey'>>

/** A press on a button outside the app. */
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
