import { compareStructural, makeAutoObservable, observableRef, reaction } from 'mobx'
import { appLife } from '@/platform/appLife'
import type { AppLifeState } from '@/platform/appLife/types'
import { isOn } from '@/services/device/dataPointValues'
import { getDeviceId, isSameDevice } from '@/services/device/identity'
import type { DeviceRecord } from '@/services/device/types'
import { PumpChannels } from '@/services/pump/channels'
import { listenToPresses } from '@/services/pump/presses'
import { DEFAULT_NAME, sessionOf } from '@/services/pump/session'
import type {
  PumpIds,
  PumpIslandSession,
  PumpPressHandlers,
  PumpSurface,
  ShownPump,
} from '@/services/pump/surface'
import type { RootStores } from './registry'

/** The pump that can be controlled from outside the app, and whether it is shown there now. */
export class PumpSurfaceStore implements PumpSurface {
  private pump: ShownPump | null = null

  readonly #stores: RootStores
  readonly #channels = new PumpChannels()
  /** The native calls are slow and must not overlap: each step begins when the one before it has ended. */
  #last: Promise<unknown> = Promise.resolve()
  #stops: (() => void)[] = []

  constructor(stores: RootStores) {
    this.#stores = stores
    makeAutoObservable<PumpSurfaceStore, 'pump'>(
      this,
      { pump: observableRef, isShown: false },
      { autoBind: true },
    )
  }

  // --- The current pump

  getCurrentPumpIslandSession() {
    return this.pump && this.getPumpState({})
  }

  getPumpState(ids: PumpIds) {
    const device = this.find(ids)
    return device
      ? sessionOf(this.asShown(device), this.#stores.deviceData.data.get(getDeviceId(device))?.data)
      : null
  }

  updatePumpIslandSession(patch: Partial<PumpIslandSession> | null) {
    if (!patch) return this.clearPumpIslandSession()
    // Only pumps on the user's device list may be shown outside the app.
    const device = this.find(patch)
    if (device) this.pump = this.asShown(device, patch)
  }

  clearPumpIslandSession() {
    this.pump = null
  }

  private find({ deviceId, sdkDeviceId, mac, productKey }: PumpIds): DeviceRecord | undefined {
    const { data } = this.#stores.deviceList
    const current = this.pump
    const ids = [deviceId, sdkDeviceId].filter(Boolean)
    const identity = mac && productKey ? { mac, productKey } : undefined
    if (identity) return data.find((device) => isSameDevice(device, identity))
    if (current && (!ids.length || ids.includes(current.sdkDeviceId))) return this.find(current)
    return data.find((device) => ids.includes(getDeviceId(device)) || ids.includes(device.id))
  }

  private asShown(device: DeviceRecord, patch: Partial<ShownPump> = {}): ShownPump {
    const current = this.pump
    const deviceId = getDeviceId(device)
    const known = current?.deviceId === deviceId ? current : undefined
    // The first pump has its product's name until its panel sends another. A second one has its own, to tell them apart.
    const name = known?.deviceName || (current && device.name)
    return {
      deviceId,
      sdkDeviceId: patch.sdkDeviceId || known?.sdkDeviceId || device.id || deviceId,
      deviceName: patch.deviceName || name || DEFAULT_NAME,
      mac: device.mac,
      productKey: device.productKey,
      connectType: patch.connectType ?? known?.connectType ?? 'BLE',
    }
  }

  // --- Showing it

  get isShown() {
    return this.#channels.isShown
  }

  onAppStateChangeForPumpIsland(state: string) {
    this.showOrHide(state as AppLifeState)
  }

  private inTurn(step: () => unknown) {
    this.#last = this.#last.then(step).catch(console.warn)
  }

  /** Whether a pump can be controlled, and has itself reported that it is on: one that was just connected may be off. */
  private isInUse({ deviceId }: ShownPump) {
    const { deviceData, quenmarSdk } = this.#stores
    return (
      quenmarSdk.getCurrentConnectType(deviceId) && isOn(deviceData.data.get(deviceId)?.data.power_status)
    )
  }

  private showOrHide(state?: AppLifeState) {
    this.inTurn(async () => {
      const channels = this.#channels
      const session = this.getCurrentPumpIslandSession()
      const isAway = (state ?? appLife.state()) !== 'active'
      if (session?.powerStatus && isAway) {
        if (channels.isShown) await channels.updateNativeIsland(session)
        else if (this.isInUse(session)) await channels.showPumpIsland(session)
      } else if (channels.isShown) {
        await channels.hidePumpIsland()
      } else if (session) {
        void channels.syncNativeSession(session)
        void channels.syncPumpLiveActivityControlContext(session)
      }
    })
  }

  // --- Start and end

  initPumpIslandListeners(handlers: PumpPressHandlers) {
    for (const stop of this.#stops.splice(0)) stop()
    // If the system has killed the app, its notification or floating window may still be there.
    this.inTurn(async () => {
      await this.#channels.hidePumpIsland()
      await this.#channels.dismissNotification()
    })
    this.#stops.push(
      reaction(
        this.getCurrentPumpIslandSession,
        (session) => {
          if (session) return this.showOrHide()
          // The pump was cleared, or is no longer on the user's device list.
          this.clearPumpIslandSession()
          this.inTurn(() => this.#channels.hidePumpIsland())
        },
        { equals: compareStructural },
      ),
      ...listenToPresses(this, handlers),
    )
  }

  destroyPumpIslandListeners() {
    this.clearPumpIslandSession()
    for (const stop of this.#stops.splice(0)) stop()
  }
}
